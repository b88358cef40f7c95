/*
 * Shows one floor of the current map with its markers, and lets the player zoom and move it.
 * Messages add markers and change the floor, while each frame reads the mouse or the fingers.
 * Buttons, wheel and pinch only set the slider, whose change starts a routine that scales the plan
 * step by step. Each movement ends in MoveMap, which keeps the plan within its limits. While
 * `binded_` is set, a change of floor or scale or a step of the unit centres the plan on the unit
 * again; a drag clears it.
 */
#include "projects/skelvane/screens/markers/PanelMap.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "engine/device/Device.h"
#include "engine/device/Key.h"
#include "engine/device/Screen.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/skelvane/screens/markers/ItemMapInteractive.h"
#include "projects/skelvane/screens/markers/ItemMapLevelButton.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/IUI.h"
#include "ui/views/UTExtensions.h"
#include "world/levels/IScenesManager.h"
#include "world/maps/DataSceneBase.h"
#include "world/maps/IMapObject.h"

namespace Morvik {

void PanelMap::WhenCreated() {
  PanelBase::WhenCreated();
  sliderMapScale->changed.Add(this, &PanelMap::OnScaleChanged);
  UTExtensions::SafeSetPress(buttonUpScale, this, [this] { ChangeScale(scaleStep); });
  UTExtensions::SafeSetPress(buttonDownScale, this, [this] { ChangeScale(-scaleStep); });
  UTExtensions::SafeSetPress(buttonBind, this, [this] { SetBinded(!binded_); });
}

void PanelMap::Reaction(Message message, const Params& parameters) {
  PanelBase::Reaction(message, parameters);
  if (message == Message::CreateMapPoint) AddMarker(parameters.Get<IMapObject>());
  if (message == Message::EndGame || message == Message::ToHangar) Forget();
  if (message == Message::SetPage && object->IsActive()) Show(false);  // it would cover a mini-game
  // Only a change of floor goes on from here.
  if (message != Message::MapLevel) return;
  curLevel_ = parameters.Get<int32_t>();
  UpdateMap();
}

// Opens on the floor of the player's unit, if its marker is known, and otherwise keeps the last
// one. The floor has to be set before UpdateMap, which takes picture, buttons and markers from it.
void PanelMap::AfterShow(const Params&) {
  if (myMarker_ && myMarker_->MapObject()) curLevel_ = myMarker_->MapObject()->MapLevel();
  // A drag that was cut short when the panel closed would otherwise go on from its old place.
  mouseDownPos_.reset();
  UpdateMap();
  sliderMapScale->SetValue(0.5f);
  SetBinded(true);
  // Called directly too, so the zoom starts even if the slider already stood at a half. With a
  // `maxScale` of 3 it goes to 1.5.
  OnScaleChanged(0.5f);
}

engine::Rectangle* PanelMap::Plan() const { return As<engine::Rectangle>(imageMap->transform); }

// Markers and floors

void PanelMap::AddMarker(IMapObject* thing) {
  if (!thing || !thing->ShowOnMap()) return;
  // Markers that are gone must leave the list first, since the search below asks each one for its
  // thing.
  std::erase_if(markers_, [](ItemMapInteractive* marker) { return !marker; });
  // A thing that is announced twice keeps its one marker.
  if (std::ranges::any_of(markers_, [&](ItemMapInteractive* marker) { return marker->MapObject() == thing; }))
    return;
  auto* marker =
      ExtensionMethods::Create<ItemMapInteractive>(UIItemType::ItemMapInteractive, interactsParent, {thing});
  // UpdateMap tells the floor only to markers already in the list, so a new one has to learn it
  // here.
  marker->ShowLevel(curLevel_);
  markers_.push_back(marker);
  if (thing->IsMyPoint()) myMarker_ = marker;
}

// Level buttons outlive the battle; UpdateLevelButtons uses them again for the next map.
void PanelMap::Forget() {
  ListItem::DestroyAll(markers_);
  curLevel_ = 0;
  if (object->IsActive()) Show(false);
}

void PanelMap::UpdateMap() {
  // In a scene of another type the picture and the buttons stay as they are, but the markers still
  // follow the floor.
  if (auto* map = As<DataSceneBase>(ScenesManager()->Current())) {
    ExtensionMethods::SafeSetSprite(imageMap,
                                    map->Reference()->GetIcon({"map_" + std::to_string(curLevel_)}));
    UpdateLevelButtons(map->Reference()->levelsCount);
  }
  for (ItemMapInteractive* marker : markers_) {
    if (marker) marker->ShowLevel(curLevel_);
  }
  FocusOnPlayer();
}

void PanelMap::UpdateLevelButtons(int32_t count) {
  ExtensionMethods::SafeSetGOstate(levelButtonsPlacer, count > 1);
  // Makes only the missing buttons: with two at hand and four floors, those for 2 and 3. A map
  // with a single floor needs none.
  for (auto level = static_cast<int32_t>(levelButtons_.size()); count > 1 && level < count; level++)
    levelButtons_.push_back(ExtensionMethods::Create<ItemMapLevelButton>(
        UIItemType::ItemMapLevelButton, levelButtonsPlacer, {std::to_string(level), level}));
  for (ItemMapLevelButton* button : levelButtons_) {
    // After a map with four floors, one with two hides the buttons 2 and 3 instead of destroying
    // them.
    button->object->SetActive(button->MapLevelID() < count);
    button->SetSelected(button->MapLevelID() == curLevel_);
  }
}

// Zooming

void PanelMap::ChangeScale(float step) { sliderMapScale->SetValue(sliderMapScale->Value() + step); }

void PanelMap::OnScaleChanged(float share) {
  // Two zooms at once would pull the scale towards different targets.
  zoom_.Stop();
  // With the default limits a share of 0.1 gives 0.3, which is raised to 0.5, and a share of 1
  // gives 3. A hidden panel starts nothing, as AfterShow sets the zoom anew.
  if (object->IsActive()) Start(Zoom(std::clamp(maxScale * share, minScale, maxScale)), &zoom_);
}

// Each frame covers a part of what remains, so the zoom slows down towards its end and would
// hardly ever arrive. Within 0.01 it therefore stops, and the last step sets the target exactly.
Routine PanelMap::Zoom(float target) {
  while (std::abs(Plan()->LocalScale().x - target) > 0.01f) {
    // The limit of 1 keeps a very long frame from overshooting the target.
    SetScale(engine::Maths::Lerp(Plan()->LocalScale().x, target,
                                 std::min(1.0f, engine::Client::Current().clock.Delta() * lerpScaleSpeed)));
    co_await NextFrame();
  }
  SetScale(target);
}

void PanelMap::SetScale(float scale) {
  Plan()->SetLocalScale(engine::Vector3::One() * scale);
  // After the plan has its new scale, as the markers place themselves anew for it.
  for (ItemMapInteractive* marker : markers_) {
    if (marker) marker->UpdatePosition();
  }
  MoveMap(Plan()->AnchoredPosition());  // a smaller plan has less room to move
  FocusOnPlayer();
}

// Moving

void PanelMap::EachFrame() {
  PanelBase::EachFrame();
  IMapObject* me = myMarker_ ? myMarker_->MapObject() : nullptr;
  // Without the marker of the player's unit neither the mouse nor the fingers are read.
  if (!me || !me->MapPoint()) return;
  const engine::Input& input = engine::Client::Current().Of<engine::Input>();
  if (engine::Client::Current().Of<engine::Device>().IsMobile()) {
    ReadTouches(input);
  } else {
    ReadMouse(input);
  }
  const engine::Vector3 position = me->MapPoint()->Position();
  // Only a step of the unit centres the plan again; while it stands still nothing is moved.
  if (std::exchange(lastPosition_, position) != position) FocusOnPlayer();
}

void PanelMap::ReadMouse(const engine::Input& input) {
  if (input.Wheel().y != 0)
    ChangeScale(input.Wheel().y * engine::Client::Current().clock.Delta() * touchScaleCoef * 50);
  const engine::Vector2 pointer = input.PointerPosition();
  // A press on the slider belongs to the slider and must not drag the plan as well.
  if (input.WasPressed(engine::Key::Primary) &&
      !As<engine::Rectangle>(sliderMapScale->transform)->Contains(pointer))
    mouseDownPos_ = pointer;
  if (!input.IsHeld(engine::Key::Primary)) mouseDownPos_.reset();
  // Drag gets only the way since the last frame: from 100 to 110 it is 10, and 110 is kept for the
  // next one. In the frame of the press it is zero.
  if (mouseDownPos_) Drag(pointer - std::exchange(*mouseDownPos_, pointer));
}

void PanelMap::ReadTouches(const engine::Input& input) {
  constexpr float leastPinch = 15;  // pixels in a frame
  const std::vector<engine::Touch>& touches = input.Touches();
  if (touches.size() == 1) Drag(touches[0].delta);
  // When a finger is lifted or a third one comes, the distance is forgotten, or the next pinch
  // would begin with a jump.
  if (touches.size() != 2) return oldDistance_.reset();
  const float distance = (touches[0].position - touches[1].position).Length();
  // The first frame of a pinch has nothing to compare with, so its spread is 0.
  const float spread = distance - oldDistance_.value_or(distance);
  oldDistance_ = distance;
  if (std::abs(spread) >= leastPinch)
    ChangeScale((Plan()->LocalScale().x + spread) * engine::Client::Current().clock.Delta() * touchScaleCoef);
}

void PanelMap::Drag(const engine::Vector2& pixels) {
  // A finger or button that is held without moving must not free the plan from the unit.
  if (pixels == engine::Vector2{}) return;
  SetBinded(false);
  // Divided by the scale of the interface, since the plan's position isn't counted in pixels: with
  // a scale of 2, 20 pixels move it by 10.
  MoveMap(Plan()->AnchoredPosition() + pixels / UI()->K());
}

// The plan is turned like the camera's view. What it reaches furthest on each side never comes further in
// than the edge of the screen.
void PanelMap::MoveMap(const engine::Vector2& position) {
  const engine::Vector2 screen = engine::Client::Current().Of<engine::Screen>().Size() / UI()->K();
  const engine::Vector2 half = Plan()->Size() * (Plan()->LocalScale().x / 2);
  // Two neighbouring corners are enough, because the other two lie opposite them at the same
  // distances from the middle.
  const engine::Vector2 rising = Turned(half), falling = Turned({half.x, -half.y});
  const engine::Vector2 reach{std::max(std::abs(rising.x), std::abs(falling.x)),
                              std::max(std::abs(rising.y), std::abs(falling.y))};
  // If the plan reaches 800 from its middle and the screen is 1000 wide, 300 hang over, and x may
  // go from -300 to 300.
  const engine::Vector2 overhang = reach - screen * 0.5f;
  // A plan smaller than the screen gets the limit 0 and stays in the middle. A negative limit
  // would also turn the bounds of the clamp round, which it doesn't allow.
  const float limitX = std::max(0.0f, overhang.x), limitY = std::max(0.0f, overhang.y);
  Plan()->SetAnchoredPosition(
      {std::clamp(position.x, -limitX, limitX), std::clamp(position.y, -limitY, limitY)});
}

void PanelMap::SetBinded(bool binded) {
  binded_ = binded;
  ExtensionMethods::SafeSetSprite(imageButtonBind, binded ? spriteBinded : spriteUnBinded);
  FocusOnPlayer();
}

// Moves the plan against the marker's place on it: with the marker at (100, 0), no turn and a
// scale of 1.5, the plan goes to (-150, 0), and the marker comes to the middle. Near the border of
// the plan MoveMap stops it earlier.
void PanelMap::FocusOnPlayer() {
  if (myMarker_ && binded_)
    MoveMap(Turned(myMarker_->transform->LocalPosition().XY()) * -Plan()->LocalScale().x);
}

// Only turns; the callers multiply by the scale themselves.
engine::Vector2 PanelMap::Turned(const engine::Vector2& onPlan) const {
  return (Plan()->LocalRotation() * engine::Vector3{onPlan.x, onPlan.y, 0}).XY();
}

void PanelMap::Describe(engine::Type& type) {
  type.Field("imageMap", &PanelMap::imageMap);
  type.Field("interactsParent", &PanelMap::interactsParent);
  type.Field("levelButtonsPlacer", &PanelMap::levelButtonsPlacer);
  type.Field("sliderMapScale", &PanelMap::sliderMapScale);
  type.Field("buttonUpScale", &PanelMap::buttonUpScale);
  type.Field("buttonDownScale", &PanelMap::buttonDownScale);
  type.Field("buttonBind", &PanelMap::buttonBind);
  type.Field("imageButtonBind", &PanelMap::imageButtonBind);
  type.Field("spriteBinded", &PanelMap::spriteBinded);
  type.Field("spriteUnBinded", &PanelMap::spriteUnBinded);
  type.Field("scaleStep", &PanelMap::scaleStep);
  type.Field("maxScale", &PanelMap::maxScale);
  type.Field("minScale", &PanelMap::minScale);
  type.Field("lerpScaleSpeed", &PanelMap::lerpScaleSpeed);
  type.Field("touchScaleCoef", &PanelMap::touchScaleCoef);
}
ENGINE_TYPE(PanelMap)

}  // namespace Morvik
