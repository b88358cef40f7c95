/*
 * Carries one time value, 0 until set, to the listeners of UTView::OnState.
 */
#pragma once

#include "engine/objects/Object.h"

namespace RUDevuz {

class ViewEventArgs : public engine::Object {
 public:
  float Time() const { return time_; }
  void SetTime(float time) { time_ = time; }

 private:
  float time_ = 0;
};

}  // namespace RUDevuz
