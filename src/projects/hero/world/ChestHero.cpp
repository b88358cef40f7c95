/*
 * Opens a chest once, when a living hero runs into it, and gives out its content. The collision
 * handler decides whether the touch counts and then calls Open, which changes the picture, plays
 * the sound and either asks the UI for a weapon of the given tiers or has coins spawned.
 */
#include "projects/hero/world/ChestHero.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider2D.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/SoundGetter.h"
#include "projects/hero/player/GameSettingsHero.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/ILevelController.h"
#include "projects/hero/world/Tags.h"

namespace Morvik {

void ChestHero::WhenCollisionBegan(const engine::Collision& collision) {
  auto* player = OptionalServices::PlayerData<IPlayerHero>();
  if (!player || player->IsDead() || collision.collider->object->tag != Tags::PLAYER_TAG) return;
  // A normal without a vertical part means that he came from the side; landing on top opens the
  // chest without the bump.
  const bool isInFront = collision.normal.y == 0;
  if (isInFront) {
    player->OnHitChestInFront();
    ExtensionMethods::SafePlay(bumpSound, {transform->Position()});
  }
  // Marked as open before Open runs, so that another contact can't give the content twice.
  if (std::exchange(isOpen_, true)) return;
  Open();
  object->Get<engine::Collider2D>()->SetEnabled(false);  // an empty chest bars nobody's way
}

void ChestHero::Open() {
  if (picture && openSprite) picture->sprite = openSprite;
  ExtensionMethods::SafePlay(sound, {transform->Position()});
  if (type == ChestType::Weapon || type == ChestType::HeroWeapon) {
    // Leaves here, so a chest with a weapon gives no coins.
    return ExtensionsBase::Reaction(StaticType::UI, Message::SetWeapon, {tiers});
  }

  const GameSettingsHero* settings = OptionalServices::GameManager<IGameController>()->GameSettings();
  // Big gold triples both ends of the range: limits of 2 and 5 would become 6 and 15. Other kinds
  // that get this far use the limits as they are.
  const float size = type == ChestType::BigGold ? 3 : 1;
  const Clamper coins(settings->minCoinsFromChest * size, 0, settings->maxCoinsFromChest * size);
  OptionalServices::ScenesManager<ILevelController>()->SpawnCollectedCoins(transform->Position(), coins, 1,
                                                                           false);
}

void ChestHero::Describe(engine::Type& type) {
  type.Field("type", &ChestHero::type);
  type.Field("tiers", &ChestHero::tiers);
  type.Field("picture", &ChestHero::picture);
  type.Field("openSprite", &ChestHero::openSprite);
  type.Field("sound", &ChestHero::sound);
  type.Field("bumpSound", &ChestHero::bumpSound);
}
ENGINE_TYPE(ChestHero)

}  // namespace Morvik
