/*
 * Adds up the numbers it hears, behind an interface whose Make is the one way to get it.
 */
#include "BareListener.h"

namespace {

class BareListener : public IBareListener {
 public:
  void Hear(int32_t whole, float real) override { sum_ += whole + static_cast<int32_t>(real); }

 private:
  int32_t sum_ = 0;
};

}  // namespace

std::unique_ptr<IBareListener> IBareListener::Make() { return std::make_unique<BareListener>(); }
