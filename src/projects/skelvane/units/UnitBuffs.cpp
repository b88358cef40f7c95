/*
 * Keeps one icon object per buff id for the player's own unit, and for some of them a timer
 * routine under the same id. Showing, timing and filling an icon all go through ActivateBuff,
 * which finds or makes the object with TryGetBuff. Switching a buff off there drops both the
 * object and its timer.
 */
#include "projects/skelvane/units/UnitBuffs.h"

#include <algorithm>
#include <utility>

#include "combat/impacts/SimpleBuff.h"
#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"

namespace Morvik {

UnitBuffs::UnitBuffs(UnitControllerSkelvane* unit) : unit_(unit) {}

bool UnitBuffs::TryGetBuff(const std::string& id, bool autoCreate, IBuffInfo*& buff) {
  const Ref<SimpleBuff>* known = buffs_.find(id);
  buff = known ? known->Get() : nullptr;
  // A lookup that creates nothing leaves buff null and returns false, so switching off an unknown
  // id ends here.
  if (buff || !unit_->IsMine() || !autoCreate) return buff != nullptr;
  const std::string icon = "UI/Icons/Buffs/" + id;
  buff = buffs_.set(id, New<SimpleBuff>(id + ".name", icon, icon + ".border"));
  ExtensionsBase::Reaction(StaticType::UI, Message::BuffActivate, {buff});
  return true;
}

IBuffInfo* UnitBuffs::ActivateBuff(const std::string& id, bool activate, bool negative) {
  IBuffInfo* buff = nullptr;
  if (!TryGetBuff(id, activate, buff)) return nullptr;
  if (!activate) {
    DebugTools::Log(unit_, DebugSubject::DEV2, "Buff OFF {0}", id);
    buffs_.erase(id);
    if (const Routine* timer = buffsCoroutines_.find(id)) timer->Stop();
    buffsCoroutines_.erase(id);
  } else if (!buff->Active()) {
    DebugTools::Log(unit_, DebugSubject::DEV2, "Buff ON {0}", id);
  }
  buff->Activate(activate, negative);
  return buff;
}

void UnitBuffs::ActivateBuff(const std::string& id, float duration, bool negative, bool restart) {
  if (!unit_->IsMine()) return;
  if (const Routine* timer = buffsCoroutines_.find(id); timer && timer->IsRunning()) {
    // Without restart the running timer wins, and the new duration and negative flag are dropped.
    if (!restart) return;
    // A stopped routine never reaches its own switch-off, so the icon stays and the next routine
    // takes over the same object.
    timer->Stop();
  }
  const Routine timer = unit_->Start(BuffCoroutine(id, duration, negative));
  // With a duration of 0 the routine has nothing to wait for; one that is already over is not
  // stored.
  if (timer.IsRunning()) buffsCoroutines_.set(id, timer);
}

Routine UnitBuffs::BuffCoroutine(std::string id, float duration, bool negative) {
  const Ref<SimpleBuff> buff = As<SimpleBuff>(ActivateBuff(id, true, negative));
  for (float left = duration; left > 0;) {
    co_await NextFrame();
    left -= engine::Client::Current().clock.Delta();
    // Reports the share that is left: 4 seconds into a duration of 10 gives 0.6. The last frame
    // can overshoot, hence the floor at 0.
    buff->OnUpdate()(std::max(0.0f, left) / duration);
  }
  ActivateBuff(id, false, negative);
}

void UnitBuffs::ShowLevel(const std::string& id, float level, bool negative) {
  if (level > 0) ActivateBuff(id, true, negative);
  // Runs between the two switches, so a new icon already exists and an old one still hears its
  // final level.
  if (const Ref<SimpleBuff>* buff = buffs_.find(id)) (*buff)->OnUpdate()(level);
  if (level <= 0) ActivateBuff(id, false, negative);
}

void UnitBuffs::Drop() {
  // The map is emptied before the events go out, so a handler that looks up a buff finds none and
  // cannot disturb the loop.
  const auto buffs = std::exchange(buffs_, {});
  for (auto [id, buff] : buffs) buff->OnDestroyObject()();
}

}  // namespace Morvik
