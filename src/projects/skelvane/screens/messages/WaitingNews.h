#pragma once

#include <optional>
#include <vector>

#include "engine/objects/Params.h"

namespace Morvik {

// Lines of the match's log that wait until the player has read the one before them. Each is a payload of
// InformerShow.
class WaitingNews {
 public:
  // One that says the same as another is left out.
  void Add(const Params& line);
  // Takes out bad news first, then what stays longer, then the oldest. What has waited for too long is no
  // news any more.
  std::optional<Params> Take();
  bool IsEmpty() const { return lines_.empty(); }
  void Clear() { lines_.clear(); }

 private:
  struct Entry {
    Params line;
    float since;
  };

  std::vector<Entry> lines_;
};

}  // namespace Morvik
