/*
 * Passes a value or command on to a scene object, UI element, animator or sound once a guard has
 * found the target usable, and otherwise returns without telling the caller. Component targets
 * share the guard `IsPresent`, while scene objects and sounds are tested in place. The trigger and
 * sprite overloads that take a name or path turn it into a hash or sprite, then hand on to their
 * sibling. `ChangesOf` serves the subscribing templates of the class, which look the event up
 * afresh at each call.
 */
#include "core/helpers/ExtensionMethods.h"

#include "core/services/BehaviourBase.h"
#include "data/records/Data.h"
#include "data/references/ReferenceGetter.h"
#include "engine/animation/Animator.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Slider.h"
#include "media/colors/ColorGetter.h"
#include "media/sound/SoundGetter.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

using engine::Animator;
using engine::Component;
using engine::Graphic;
using engine::Image;

namespace {

// A pointer can be non-null and still stand for a destroyed component, so both tests are needed,
// with the null test first because the second goes through the pointer.
bool IsPresent(const Component* target) { return target && !target->IsDestroyed(); }

}  // namespace

// Any object

void ExtensionMethods::SafeSetGOstate(engine::SceneObject* target, bool active) {
  if (target && !target->IsDestroyed()) target->SetActive(active);
}

void ExtensionMethods::SafeSetGOstate(Component* target, bool active) {
  // This switches the whole scene object that holds the component, not the component alone.
  // `SafeSetGOEnable` ends up here too.
  if (IsPresent(target)) target->object->SetActive(active);
}

void ExtensionMethods::SafeSetPosition(Component* target, const engine::Vector3& position) {
  if (IsPresent(target)) target->transform->SetPosition(position);
}

void ExtensionMethods::SafeSetAnchoredPosition(Component* target, const engine::Vector3& position) {
  if (!IsPresent(target)) return;
  // Only a transform that is a `Rectangle` has an anchored position; with another kind nothing
  // happens. The z of `position` is dropped.
  if (auto* rectangle = As<engine::Rectangle>(target->transform))
    rectangle->SetAnchoredPosition(position.XY());
}

void ExtensionMethods::SafeSetScale(Component* target, const engine::Vector3& scale) {
  if (IsPresent(target)) target->transform->SetLocalScale(scale);
}

// Images, labels and sliders

void ExtensionMethods::SafeSetColor(Graphic* target, const engine::Color& color) {
  if (IsPresent(target)) target->color = color;
}

void ExtensionMethods::SafeSetColor(Graphic* target, ColorGetter* color) {
  // The getter is asked for its colour only when there is a target to receive it.
  if (IsPresent(target) && color) target->color = color->Color();
}

void ExtensionMethods::SafeSetAlpha(Graphic* target, float alpha) {
  // Red, green and blue stay as they are. A later `SafeSetColor` replaces this alpha with that of
  // its own colour.
  if (IsPresent(target)) target->color.a = alpha;
}

void ExtensionMethods::SafeSetAlpha(engine::Group* target, float alpha) {
  if (IsPresent(target)) target->alpha = alpha;
}

void ExtensionMethods::SafeSetRaycast(Graphic* target, bool catchesPointer) {
  if (IsPresent(target)) target->catchesPointer = catchesPointer;
}

void ExtensionMethods::SafeSetText(engine::TextGraphic* target, std::optional<std::string> text) {
  // `text` is this function's own object, so moving out of it doesn't touch a string that the
  // caller passed by copy.
  if (IsPresent(target) && text) target->SetText(std::move(*text));
}

void ExtensionMethods::SafeSetSprite(Image* target, engine::Sprite* sprite) {
  if (IsPresent(target) && sprite) target->SetSprite(sprite);
}

void ExtensionMethods::SafeSetSprite(Image* target, const std::string& path) {
  IResourcesLoader* loader = BehaviourBase::ResourcesLoader();
  // The target is tested before loading, so no sprite is loaded for an image that is gone. If the
  // loader returns null, the called overload keeps the old sprite.
  if (IsPresent(target) && loader && !path.empty()) SafeSetSprite(target, loader->Load<engine::Sprite>(path));
}

void ExtensionMethods::SafeSetFill(Image* target, float amount) {
  if (IsPresent(target) && target->kind == engine::ImageKind::Filled) target->SetFillAmount(amount);
}

void ExtensionMethods::SafeSetValue(engine::Slider* target, float value) {
  if (IsPresent(target)) target->SetValue(value);
}

// Animators

void ExtensionMethods::SafeSetTrigger(Animator* target, std::string_view name) {
  // The hash is worked out before the target is tested; the overload for hashes does that test.
  SafeSetTrigger(target, Animator::Hash(name));
}

void ExtensionMethods::SafeSetTrigger(Animator* target, int32_t hash) {
  if (IsPresent(target)) target->SetTrigger(hash);
}

void ExtensionMethods::SafeSetInt(Animator* target, std::string_view name, int32_t value) {
  if (IsPresent(target)) target->SetInt(name, value);
}

void ExtensionMethods::SafeSetBool(Animator* target, std::string_view name, bool value) {
  if (IsPresent(target)) target->SetBool(name, value);
}

// Sounds and records

engine::Event<>* ExtensionMethods::ChangesOf(ReferenceGetter& getter) {
  // The event is a member of the record, so the pointer is good only as long as the record lives.
  // For `SafeUnsubscribe` to undo `SafeSubscribe`, the getter must still name the same record.
  Data* record = getter.Data();
  return record ? &record->OnChangedItem : nullptr;
}

void ExtensionMethods::SafePlay(SoundGetter* sound, const Params& parameters) {
  if (sound && !sound->IsEmpty()) sound->Play(parameters);
}

void ExtensionMethods::SafeStop(SoundGetter* sound, engine::SceneObject* owner) {
  if (sound && !sound->IsEmpty()) sound->Stop(owner);
}

}  // namespace Morvik
