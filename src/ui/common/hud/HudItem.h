#pragma once

#include <cstdint>

#include "ui/framework/lists/ListItem.h"

namespace Morvik {

// Base of the rows, lines and marks of a battle.
class HudItem : public ListItem {
 public:
  int32_t ID() const { return id_; }
  void SetID(int32_t id) { id_ = id; }
  // To a place of its list, from 0. Most items leave that to the layout of their parent.
  virtual void Move(int32_t /*index*/) {}

 protected:
  // So many times its own height below its anchors.
  void Stack(int32_t index);

 private:
  int32_t id_ = 0;
};

}  // namespace Morvik
