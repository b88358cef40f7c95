#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/scene/Client.h"

namespace Morvik {

// Draws from a list and avoids what the draws before have given.
template <class T>
class RecentPicks {
 public:
  // None of the last `unique` - 1 picks, unless there are no others. The list must have an entry.
  T Pick(const std::vector<T>& entries, int32_t unique) {
    if (!recent_.empty() && std::ssize(recent_) >= unique) recent_.erase(recent_.begin());
    auto isLeft = [&](const T& entry) {
      return std::find(recent_.begin(), recent_.end(), entry) == recent_.end();
    };
    std::vector<T> left;
    std::copy_if(entries.begin(), entries.end(), std::back_inserter(left), isLeft);
    const std::vector<T>& choice = left.empty() ? entries : left;
    return recent_.emplace_back(
        choice[engine::Client::Current().random.Int(0, static_cast<int32_t>(choice.size()))]);
  }

  // For the rules of content.
  static void Check(const std::vector<T>& entries, int32_t unique, std::vector<std::string>& faults) {
    int32_t distinct = 0;
    for (auto entry = entries.begin(); entry != entries.end(); ++entry)
      distinct += std::find(entries.begin(), entry, *entry) == entry;
    if (unique < 1 || unique > std::max(distinct, 1)) {
      faults.push_back("uniqueRandomElementsCount must be from 1 to the number of different entries, " +
                       std::to_string(distinct));
    }
  }

 private:
  std::vector<T> recent_;  // the oldest first
};

}  // namespace Morvik
