/*
 * Handles the moment when the leader of a crowd takes a bonus: it leaves the map, its effect
 * plays, and the local player may also hear a sound and see a notice. The overrides of Get call
 * this one first and then give their own benefit, which some of them scale by K().
 */
#include "projects/crowd/map/BonusCrowd.h"

#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "media/effects/IEffects.h"
#include "media/sound/ISounds.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/match/BattleNotice.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/events/ReferenceGameEvent.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

float BonusCrowd::K() {
  // The reference is used only after Check() has passed. With a Count of 2, a radius of 16 becomes
  // 32.
  return eventProcessor.Check() ? eventProcessor.Reference()->settings->Get(SettingName::Count)->current : 1;
}

void BonusCrowd::Get(ColliderInfo* leader) {
  // The game manager is told while the object still exists.
  GameManager()->RemoveBonus(object);
  // The lines below and the overrides still read members such as transform, so the object has to
  // stay usable until Get returns.
  engine::Scenes::Destroy(object);
  const bool isMine = leader->Player()->IsMine();
  ISounds* sounds = isMine && getSound != -1 ? OptionalServices::Sounds() : nullptr;
  if (sounds) sounds->Play(getSound, {});
  IEffects* effects = getEffect != -1 ? OptionalServices::Effects() : nullptr;
  if (effects) effects->Play(getEffect, transform->Position(), engine::Quaternion::Identity());
  // The effect above plays for every crowd; the notice is for the local player.
  if (!isMine || !BattleNotice::MayShow()) return;
  UI()->Reaction(Message::RequestPage,
                 {Page::Congratulation, descriptionKey, engine::Color::White(), 2, getSound});
}

void BonusCrowd::Describe(engine::Type& type) {
  type.Field("duration", &BonusCrowd::duration);
  type.Field("type", &BonusCrowd::type);
  type.Field("sprite", &BonusCrowd::sprite);
  type.Field("root", &BonusCrowd::root);
  type.Field("getSound", &BonusCrowd::getSound);
  type.Field("getEffect", &BonusCrowd::getEffect);
  type.Field("permanentEffect", &BonusCrowd::permanentEffect);
  type.Field("eventProcessor", &BonusCrowd::eventProcessor);
  type.Field("descriptionKey", &BonusCrowd::descriptionKey);
  type.Field("color", &BonusCrowd::color);
}
ENGINE_TYPE(BonusCrowd)

}  // namespace Morvik
