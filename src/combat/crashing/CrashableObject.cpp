/*
 * Takes scenery with hit points through damage, crash and repair. WhenStarted gathers the optional
 * parts of its object and registers it. Process hands weapon hits to GetDamage, which calls Death
 * when the points run out; a container may also call Death directly. Death notes where the debris
 * lay and swaps it for the intact parts, and Restore uses those notes to put it back. The flag
 * crashed_ keeps either from running twice in a row.
 */
#include "combat/crashing/CrashableObject.h"

#include <utility>

#include "combat/crashing/DestroyType.h"
#include "combat/crashing/ICrashableContainer.h"
#include "combat/crashing/IDamageableObject.h"
#include "combat/crashing/IDestructible.h"
#include "combat/crashing/IExploder.h"
#include "combat/crashing/IShatter.h"
#include "combat/explosions/IFractured.h"
#include "combat/health/ICollidersContainer.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/ISubscriber.h"
#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "data/stats/SettingsContainer.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "media/effects/EffectTarget.h"
#include "media/effects/IEffectSettings.h"
#include "media/sound/ISoundSettings.h"
#include "media/sound/SoundGetter.h"

namespace Morvik {

CrashableObject::CrashableObject() : soundOnCrash(New<SoundGetter>()) {}

void CrashableObject::WhenStarted() {
  destructible_ = object->Get<IDestructible>();
  shatter_ = object->Get<IShatter>();
  fractured_ = object->Get<IFractured>();
  renderer_ = object->GetBelow<engine::Renderer>();
  soundSettings_ = object->Get<ISoundSettings>();
  for (IEffectSettings* effect : object->GetAll<IEffectSettings>()) effects_.emplace_back(effect);
  // With no parts listed the whole object goes at the crash. An object tagged Exploder is left out
  // of this, since Death hands it to the exploder.
  if (disableGameObjects.empty() && object->tag != "Exploder") disableGameObjects.emplace_back(object);
  AddSubscriber(object->Get<IDamageableObject>());
  // Without settings there are no hit points: GetDamage then refuses every hit, and only a direct
  // call of Death breaks it.
  if (settings) hp_ = settings->GetSetting(SettingName::HP);

  if (id == -1) return;
  if (auto* registry = OptionalServices::CrashableContainer()) registry->AddCrashableObject(this);
  if (auto* registry = OptionalServices::CollidersContainer()) {
    for (engine::Collider* collider : object->GetAllBelow<engine::Collider>())
      registry->AddCollidable(collider, this);
  }
}

std::string CrashableObject::Name() { return object->name; }

void CrashableObject::SetDescription(const std::string& description) { object->name = description; }

// The full hit points, not those that are left.
float CrashableObject::HP() { return hp_ ? hp_->max : 0; }

// Drops null, because WhenStarted passes on the result of a lookup that may find nothing.
void CrashableObject::AddSubscriber(ISubscriber* subscriber) {
  if (subscriber) Sender::AddSubscriber(subscriber);
}

void CrashableObject::Process(int32_t performerId, engine::Collider*, Settings* parameters,
                              const engine::Vector3& point, int32_t) {
  if (parameters) GetDamage(performerId, parameters->Get(SettingName::Damage)->current, point);
}

// True only for the hit that breaks it: with 30 points left, a hit of 20 answers false and the
// next one of 20 answers true. Later hits answer false until the points are restored.
bool CrashableObject::GetDamage(int32_t, float damage, const engine::Vector3& point) {
  if (!hp_ || hp_->current <= 0) return false;
  if (shatter_) shatter_->Shatter(point);
  if (fractured_) fractured_->Explode(point, damage * 10);
  if (destructible_) destructible_->ApplyDamage(engine::Maths::ToInt32(damage));
  hp_->current -= damage;
  if (hp_->current > 0) return false;
  Death();
  return true;
}

void CrashableObject::Death() {
  // Damage and a container can both lead here for the same crash; the first one counts.
  if (crashed_) return;
  crashed_ = true;
  if (object->tag == "Exploder") {
    if (auto* exploder = OptionalServices::Exploder()) exploder->ExplodeObjects({object});
  }
  for (engine::SceneObject* model : Debris()) {
    engine::Transform* piece = model->transform;
    // Noted relative to this object and before the piece is cut loose, so the place still fits if
    // this object has moved by the time of Restore.
    places_.push_back({piece, transform->PointToLocal(piece->Position()),
                       transform->Rotation().Inverse() * piece->Rotation()});
    // Debris lies below this object and would vanish with it if it stayed attached when the intact
    // parts are switched off.
    piece->SetParent(nullptr);
    model->SetActive(true);
  }
  // Asked while the intact parts still show. A crash out of view, or of an object without a
  // renderer, stays silent.
  if (renderer_ && renderer_->IsVisible()) PlayCrashEffects();
  ShowIntactParts(false);
  Event(Message::Destroy, {DestroyType::CrashableObject});
  // Its own object may be switched off by now, and could run no routine.
  if (disableCrashModelDelay > 0) Coroutines()->StartStaticCoroutine(this, HideDebrisLater());
}

void CrashableObject::PlayCrashEffects() {
  for (IEffectSettings* effect : effects_) {
    if (effect) effect->Play(EffectTarget::Destroy, transform->Position(), transform->Rotation());
  }
  // Sound settings on the object take precedence; soundOnCrash is played only without them.
  if (soundSettings_) return soundSettings_->Play(EffectTarget::Destroy);
  ExtensionMethods::SafePlay(soundOnCrash, {transform, transform->Position()});
}

Routine CrashableObject::HideDebrisLater() {
  co_await Seconds(disableCrashModelDelay);
  for (engine::SceneObject* model : Debris()) model->SetActive(false);
}

void CrashableObject::Restore() {
  if (!crashed_) return;
  crashed_ = false;
  if (hp_) hp_->Refresh();
  for (engine::SceneObject* model : Debris()) {
    model->SetActive(false);
    // Each piece returns directly under this object, even if it lay deeper before, because the
    // noted places are relative to this object. The parent must be back before the local places
    // are set below.
    model->transform->SetParent(transform);
  }
  // Takes the notes and leaves the list empty, so the next crash starts afresh.
  for (const Place& place : std::exchange(places_, {})) {
    if (!place.piece) continue;
    place.piece->SetLocalPosition(place.position);
    place.piece->SetLocalRotation(place.rotation);
  }
  ShowIntactParts(true);
}

std::vector<engine::SceneObject*> CrashableObject::Debris() {
  std::vector<engine::SceneObject*> models;
  for (engine::SceneObject* model : crashModels) {
    if (model) {
      models.push_back(model);
    } else {
      engine::Log::Error(engine::Text::Format("'{0}' contains null crash model!", Name()), this);
    }
  }
  return models;
}

// An empty slot is reported only when hiding, so a crash with its repair logs it once.
void CrashableObject::ShowIntactParts(bool show) {
  for (size_t i = 0; i < disableGameObjects.size(); i++) {
    if (engine::SceneObject* part = disableGameObjects[i]) {
      part->SetActive(show);
    } else if (!show) {
      DebugTools::Error(this, DebugSubject::DEV1, "Disable Object {0} is NULL!!!", i);
    }
  }
}

void CrashableObject::Describe(engine::Type& type) {
  type.Field("id", &CrashableObject::id);
  type.Field("crashModels", &CrashableObject::crashModels);
  type.Field("settings", &CrashableObject::settings);
  type.Field("disableCrashModelDelay", &CrashableObject::disableCrashModelDelay);
  type.Field("disableGameObjects", &CrashableObject::disableGameObjects);
  type.Field("soundOnCrash", &CrashableObject::soundOnCrash);
}
ENGINE_TYPE(CrashableObject)

}  // namespace Morvik
