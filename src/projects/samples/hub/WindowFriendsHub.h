#pragma once

#include <string>

#include "engine/objects/Map.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/widgets/TextInput.h"
#include "online/friends/items/ItemFriend.h"
#include "online/friends/items/ItemFriendInvite.h"
#include "ui/windows/Window.h"

namespace Morvik::Samples {

// The invites that wait and the friends, and a field for the id of a new one.
class WindowFriendsHub : public Window {
 public:
  Ref<engine::TextInput> input;
  Ref<engine::Transform> rows;
  Ref<engine::SceneObject> empty;

  void Add();
  // The field has lost the focus. If that was by Enter, its id is added.
  void OnTyped();

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  void Draw(float);

  engine::Map<std::string, Ref<ItemFriendInvite>> invites_;
  engine::Map<std::string, Ref<ItemFriend>> friends_;
};

}  // namespace Morvik::Samples
