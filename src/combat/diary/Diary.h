#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Object.h"

namespace Morvik::QUESTS {

class IDiary : public virtual engine::Interface {};

// The numbers of the quests that may be taken, that are followed, and that are done.
class Diary : public engine::Object, public virtual IDiary {
 public:
  const std::vector<int32_t>& Available() const { return available_; }
  const std::vector<int32_t>& Current() const { return current_; }
  const std::vector<int32_t>& Completed() const { return completed_; }
  // Makes it available, and begins or ceases to follow it.
  void Switch(int32_t id);
  void Complete(int32_t id);

 private:
  std::vector<int32_t> available_;
  std::vector<int32_t> current_;
  std::vector<int32_t> completed_;
};

class Condition : public engine::Object {};

}  // namespace Morvik::QUESTS
