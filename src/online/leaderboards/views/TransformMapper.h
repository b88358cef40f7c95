#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Routine.h"
#include "ui/lists/UIItemType.h"

#include "engine/objects/Object.h"
#include "online/leaderboards/DataTop.h"

namespace engine {
class Button;
class Rectangle;
class SceneObject;
class ScrollView;
class Toggle;
class Transform;
class Type;
}  // namespace engine

namespace Morvik {

class IUIItem;
class ReferenceRewardsPlace;

// Binds a leaderboard to one tab of a window: an invitation to enter, and from then on the rows.
class TransformMapper : public engine::Object {
 public:
  std::string refId = "tops.earnings";
  Ref<engine::Transform> parent;  // of the rows
  Ref<engine::SceneObject> enterTab, topTab;
  Ref<engine::Button> button;        // enters
  Ref<engine::SceneObject> loading;  // seen while there are no rows
  Ref<engine::ScrollView> scroll;
  Ref<engine::Toggle> toggle;  // of the tab
  UIItemType itemType = UIItemType::ItemTop;
  std::string dataUserNameStringId = "strings.login";

  Link<Morvik::DataTop> DataTop;

  const std::string& RefId() const { return refId; }
  engine::Transform* Parent() const { return parent; }
  engine::SceneObject* EnterTab() const { return enterTab; }
  engine::SceneObject* TopTab() const { return topTab; }
  engine::Button* Button() const { return button; }

  // At each opening of the window.
  void Init();
  void Rebuild();
  // The tab was chosen: scrolls to the player's row.
  void OnEnable(bool enable);
  // For the row at this index; 1 is the top.
  static float ScrollPosition(int32_t index, int32_t count);

  static void Describe(engine::Type& type);

 private:
  void Update();
  void OnChanged();
  void OnEnter();
  static Routine ScrollLater(Ref<engine::ScrollView> scroll, float position, Ref<engine::Rectangle> row,
                             Ref<engine::Rectangle> above);

  bool isBound_ = false;
  Link<ReferenceRewardsPlace> rewards_;
  std::optional<int32_t> myIndex_;
  std::vector<Ref<IUIItem>> items_;
};

}  // namespace Morvik
