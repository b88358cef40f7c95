#pragma once

#include <string>

#include "online/connector/PlayerNetworkState.h"
#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class Sprite;
class Transform;
class Type;
}  // namespace engine

namespace Morvik {

class IPlayer;

// An item that shows a player, and follows him as he changes.
class ItemPlayerBase : public ListItem {
 public:
  Ref<UTView> view;

  IPlayer* Friend() const { return friend_; }
  // Without a player a row destroys itself.
  virtual void UpdateItem(IPlayer* player);

  // The sprite at the path, or the other one where that is empty.
  static void ShowIcon(engine::Image* image, const std::string& path, engine::Sprite* otherwise);
  // The background of every second row, counted among its siblings, is seen.
  static void Stripe(engine::Transform* row, engine::Image* back, engine::Sprite* first,
                     engine::Sprite* second);

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override { UpdateSubscription(nullptr); }
  void UpdateSubscription(IPlayer* player);
  virtual void UpdateData() = 0;
  virtual void UpdateNetworkState(PlayerNetworkState state) = 0;
  virtual void UpdateGroup() {}
  // The player's object goes away.
  virtual void DestroyFriend();

 private:
  Ref<IPlayer> friend_;
};

}  // namespace Morvik
