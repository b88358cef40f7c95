/*
 * Looks up a colour by its name in the colour scheme and keeps it until one of its two names is
 * set again.
 */
#include "media/colors/ColorGetter.h"

#include "core/services/BehaviourBase.h"
#include "engine/objects/Type.h"
#include "media/colors/IColorScheme.h"

namespace Morvik {

void ColorGetter::SetGroupId(std::string id) {
  groupId_ = std::move(id);
  gotten_ = false;
}

void ColorGetter::SetColorId(std::string id) {
  colorId_ = std::move(id);
  gotten_ = false;
}

engine::Color ColorGetter::Color() {
  // Without a scheme nothing is marked as gotten, so the next call tries again.
  if (gotten_ || !StaticContainer::Get(StaticType::ColorSchemeSystem)) return color_;
  if (IColorScheme* scheme = BehaviourBase::ColorScheme()) {
    // Without a group the bare name is asked for, otherwise "group.name". An unknown name counts
    // as gotten too.
    color_ = scheme->GetColor(groupId_.empty() ? colorId_ : Id(), unknown);
    gotten_ = true;
  }
  return color_;
}

void ColorGetter::Describe(engine::Type& type) {
  type.Field("groupId", &ColorGetter::groupId_);
  type.Field("colorId", &ColorGetter::colorId_);
}
ENGINE_TYPE(ColorGetter)

}  // namespace Morvik
