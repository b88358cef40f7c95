#include "screens/shop/WeaponToggleContainer.h"

#include "core/routines/ICoroutines.h"
#include "data/saves/SaveInt.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/objects/Type.h"

namespace Morvik {

void WeaponToggleContainer::Reaction(Message heard, const Params& parameters) {
  if (heard != Message::HeroChase || message != Message::WeaponChase) return;
  // A hidden one must follow too, or it would save under the wrong hero.
  if (ICoroutines* runner = Coroutines())
    runner->StartStaticCoroutine(this, LoadFor(parameters.Get<int32_t>()));
}

void WeaponToggleContainer::SelectToggle(int32_t index) { Event(message, {index, slot}); }

Routine WeaponToggleContainer::LoadFor(int32_t hero) {
  co_await FrameEnd();
  auto* parameter = New<SaveInt>(SaveKey::Unit, hero);
  parameter->SetDepth(New<SaveInt>(saveKey, static_cast<int32_t>(slot)));
  parameter->SetDepth(New<SaveInt>(saveKey, current));
  SetParameter(parameter);
  Load();
}

void WeaponToggleContainer::Describe(engine::Type& type) { type.Field("slot", &WeaponToggleContainer::slot); }
ENGINE_TYPE(WeaponToggleContainer)

}  // namespace Morvik
