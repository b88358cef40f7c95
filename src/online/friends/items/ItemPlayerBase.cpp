/*
 * Binds a list row to one player at a time. Binding drops the listeners held on the previous
 * player and his group, stores the new player and listens to him, so that later changes of data,
 * network state or group reach the virtual update methods of the derived row. UpdateItem binds
 * before it draws, and destruction goes through the same unbinding with a null player.
 */
#include "online/friends/items/ItemPlayerBase.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemPlayerBase::UpdateItem(IPlayer* player) {
  UpdateSubscription(player);
  if (player) {
    UpdateData();
  } else {
    DestroySelf();
  }
}

void ItemPlayerBase::UpdateSubscription(IPlayer* player) {
  // Must run before friend_ is overwritten, as the old player is reachable only through it.
  if (friend_) {
    friend_->OnUpdateUI().RemoveAll(this);
    friend_->OnUpdateNetworkState().RemoveAll(this);
    friend_->OnDestroyObject().RemoveAll(this);
    if (friend_->Group()) friend_->Group()->OnUpdate().RemoveAll(this);
  }
  friend_ = player;
  if (!player) return;
  player->OnUpdateUI().Add(this, [this](float) {
    if (friend_) UpdateData();
  });
  player->OnUpdateNetworkState().Add(this, [this](PlayerNetworkState state) {
    if (friend_) UpdateNetworkState(state);
  });
  player->OnDestroyObject().Add(this, &ItemPlayerBase::DestroyFriend);
  if (player->Group())
    player->Group()->OnUpdate().Add(this, [this](float) {
      if (friend_) UpdateGroup();
    });
}

void ItemPlayerBase::DestroyFriend() {
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Close)) DestroySelf();
}

void ItemPlayerBase::ShowIcon(engine::Image* image, const std::string& path, engine::Sprite* otherwise) {
  if (path.empty()) return ExtensionMethods::SafeSetSprite(image, otherwise);
  ExtensionMethods::SafeSetSprite(image, path);
}

void ItemPlayerBase::Stripe(engine::Transform* row, engine::Image* back, engine::Sprite* first,
                            engine::Sprite* second) {
  // Indices 0, 2, 4 take the first sprite at alpha 0, and 1, 3, 5 the second at alpha 1. The
  // result holds for the row's present place, so a row that moves needs a new call.
  const bool isSecond = row->SiblingIndex() % 2 == 1;
  ExtensionMethods::SafeSetSprite(back, isSecond ? second : first);
  ExtensionMethods::SafeSetAlpha(back, isSecond ? 1 : 0);
}

void ItemPlayerBase::Describe(engine::Type& type) { type.Field("view", &ItemPlayerBase::view); }
ENGINE_TYPE(ItemPlayerBase)

}  // namespace Morvik
