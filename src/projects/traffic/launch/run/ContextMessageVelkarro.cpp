/*
 * Keeps the text and place of the result label and raises onUpdate_ after a change, so that its
 * view can follow. The colours are not offered here and throw.
 */
#include "projects/traffic/launch/run/ContextMessageVelkarro.h"

#include "engine/objects/NotImplemented.h"
#include "engine/scene/Transform.h"

namespace Morvik {

// The anchor must exist here, as its position is read at once.
ContextMessageVelkarro::ContextMessageVelkarro(engine::Transform* anchor, const std::string& message)
    : anchor_(anchor), position_(anchor->Position()), message_(message) {}

// Stores the text first, so the single update from SetPosition already covers both.
void ContextMessageVelkarro::Set(const engine::Vector3& position, const std::string& message) {
  message_ = message;
  SetPosition(position);
}

void ContextMessageVelkarro::SetPosition(const engine::Vector3& position) {
  position_ = position;
  if (anchor_) anchor_->SetPosition(position);
  onUpdate_(0);
}

void ContextMessageVelkarro::SetMessage(const std::string& message) {
  message_ = message;
  onUpdate_(0);
}

engine::Color ContextMessageVelkarro::FillColor() {
  throw engine::NotImplemented("ContextMessageVelkarro::FillColor");
}

engine::Color ContextMessageVelkarro::OwnerColor() {
  throw engine::NotImplemented("ContextMessageVelkarro::OwnerColor");
}

}  // namespace Morvik
