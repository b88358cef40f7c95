/*
 * Tints one graphic with one of three colours, chosen by a team number. Creation and each
 * ColorSchemeChange message take that number from the current scheme, while SetColorByTeam takes
 * it from its caller. Every path resolves the colour through ColorOf, so the fallback and the
 * alpha are the same for all of them.
 */
#include "projects/skelvane/screens/frame/ComponentColorizer.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Graphic.h"
#include "media/colors/ColorGetter.h"
#include "media/colors/IColorScheme.h"
#include "projects/skelvane/match/HuntTeams.h"

namespace Morvik {

void ComponentColorizer::WhenCreated() {
  UIBase::WhenCreated();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  // The subscription above doesn't depend on these flags, so with applyOnAwake off the graphic
  // keeps its own colour only until the next scheme change.
  if (IsPlaying() && enabled && applyOnAwake) ExtensionMethods::SafeSetColor(Graphic(), Color());
}

void ComponentColorizer::Reaction(Message message, const Params&) {
  // The colour scheme has subscribed before any screen, so it has the new value by now.
  if (message == Message::ColorSchemeChange && enabled) ExtensionMethods::SafeSetColor(Graphic(), Color());
}

engine::Color ComponentColorizer::Color() { return ColorOf(ColorScheme()->Scheme()); }

engine::Graphic* ComponentColorizer::Graphic() {
  if (!graphic) graphic = object->Get<engine::Graphic>();
  return graphic;
}

// Works even while enabled is false. While it is true, the next ColorSchemeChange replaces this
// colour with that of the scheme.
void ComponentColorizer::SetColorByTeam(int64_t team) {
  ExtensionMethods::SafeSetColor(Graphic(), ColorOf(team));
}

engine::Color ComponentColorizer::ColorOf(int64_t team) {
  const ColorGetter* color = team == -1                     ? neutralColorGID
                             : team == HuntTeams::survivors ? survivorColorGID
                                                            : maniakColorGID;
  // An unset getter and an id that the scheme lacks both end in defaultColor, and alpha applies to
  // that too.
  return (color ? ColorScheme()->GetColor(color->Id(), defaultColor) : defaultColor).WithAlpha(alpha);
}

void ComponentColorizer::Describe(engine::Type& type) {
  type.Field("enabled", &ComponentColorizer::enabled);
  type.Field("maniakColorGID", &ComponentColorizer::maniakColorGID);
  type.Field("survivorColorGID", &ComponentColorizer::survivorColorGID);
  type.Field("neutralColorGID", &ComponentColorizer::neutralColorGID);
  type.Field("defaultColor", &ComponentColorizer::defaultColor);
  type.Field("alpha", &ComponentColorizer::alpha);
  type.Field("applyOnAwake", &ComponentColorizer::applyOnAwake);
  type.Field("graphic", &ComponentColorizer::graphic);
}
ENGINE_TYPE(ComponentColorizer)

}  // namespace Morvik
