/*
 * Keeps what a buff shows and tells subscribers when its active state flips.
 */
#include "combat/impacts/SimpleBuff.h"

namespace Morvik {

SimpleBuff::SimpleBuff(std::string caption, std::string icon, std::string iconBG)
    : caption_(std::move(caption)), icon_(std::move(icon)), iconBG_(std::move(iconBG)) {}

void SimpleBuff::Activate(bool activate, bool negative) {
  // Only `activate` is compared: a repeat with another `negative` is dropped too.
  if (activate == active_) return;
  active_ = activate;
  onActivate_(activate, negative);
}

}  // namespace Morvik
