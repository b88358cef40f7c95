/*
 * Turns swipes into rolls and paints the cells on the way. The first touch of a frame feeds
 * ReadSwipe, which passes a long enough way to CheckInput; Move then gets the path from the board
 * and starts MovePath. While that routine runs, further swipes are dropped. The controller shares
 * inputEnabled_ with it: painting the last key cell ends the board and closes the input in the
 * middle of the roll, which MovePath reads as victory. StartGame has to set the board first, since
 * Move does nothing without one.
 */
#include "projects/minor/plimsk/board/UnitPlimsk.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataLong.h"
#include "engine/animation/Animator.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Material.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "media/effects/IEffects.h"
#include "media/sound/ISounds.h"
#include "media/tweens/TweenExtensions.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/minor/plimsk/board/CellPlimsk.h"
#include "projects/minor/plimsk/board/FieldPlimsk.h"
#include "projects/minor/plimsk/data/DataUnitPlimsk.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

using engine::Quaternion;
using engine::Vector3;

void UnitPlimsk::WhenStarted() {
  dataUnits_ = ExtensionsBase::GetDatas<DataUnitsPlimsk>(ReferenceType::Units);
  dataUnits_->OnChangedCollection.Add(this, &UnitPlimsk::OnChangeUnits);
  // The event tells of later changes, so the present skin is put on by hand.
  OnChangeUnits();
}

void UnitPlimsk::OnChangeUnits() {
  engine::Scenes::Destroy(model_);
  DataUnitPlimsk* skin = dataUnits_->Current();
  auto* look = skin ? ResourcesLoader()->Load<engine::SceneObject>(skin->Reference()->Prefab()) : nullptr;
  // Without a skin or its prefab the piece stays bare, which Squash allows for.
  if (!look) return;
  model_ = engine::Instantiate(look, modelRoot);
  model_->transform->SetLocalPosition(Vector3::Zero());
  // Taken from the fresh model, before a squash can change it.
  modelScale_ = model_->transform->LocalScale();
}

DataLong* UnitPlimsk::Moves() {
  if (!dataMoves_)
    dataMoves_ = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.moves.session");
  return dataMoves_;
}

void UnitPlimsk::StartGame(FieldPlimsk* board) {
  // Whoever leaves a board may do so while the piece rolls.
  moveRoutine_.Stop();
  field_ = board;
  engine::Log::Error(engine::Text::Format("{0} start game! Field: {1}",
                                          ExtensionMethods::FormatString(object->name, "color:green"),
                                          ExtensionMethods::FormatString(board->object->name, "color:cyan")));
  CellPlimsk* start = board->GetStart();
  // A board without a marked start takes the cell nearest to where the piece stood before.
  if (!start) start = board->GetNear(transform->Position());
  if (!start) return;
  currentCell_ = start;
  start->SetReady(board->KeyMaterial());
  Vector3 position = transform->Position();
  // The height is set here once, one above the cell. FinalMove and the rolls change x and z and
  // keep it.
  position.y = start->transform->Position().y + 1;
  transform->SetPosition(position);
  FinalMove(start);
  modelRoot->SetRotation(Quaternion::Identity());
}

void UnitPlimsk::EachFrame() {
  // A finger in the menu scrolls a list.
  if (!inputEnabled_ || UI()->CurrentPage() != Page::GameMode) return;
  const std::vector<engine::Touch>& touches = engine::Client::Current().Of<engine::Input>().Touches();
  // Further fingers are ignored.
  if (!touches.empty()) ReadSwipe(touches.front());
}

// A finger shakes when it comes down and turns when it leaves, so the way counts that it has gone by then. If
// it still moves when a roll ends, it starts the next one.
void UnitPlimsk::ReadSwipe(const engine::Touch& touch) {
  // On a screen of 1080 by 1920 the narrower side counts: 21.6 pixels start a roll, and 5.4 are
  // enough when the finger lifts.
  constexpr float shortest = 0.02f, shortestTap = 0.005f;  // in widths of the screen
  if (touch.phase == engine::TouchPhase::Began) {
    swipe_ = {};  // a mouse may have moved to this place in the same frame
    isSwiped_ = false;
    return;
  }
  // What the finger does during a roll is thrown away, so the next roll needs a full way of its
  // own.
  swipe_ = IsRolling() ? engine::Vector2{} : swipe_ + touch.delta;
  const engine::Vector2 screen = engine::Client::Current().Of<engine::Screen>().Size();
  // The short way holds only for a finger that has started no roll yet; otherwise the rest of a
  // long swipe could start a second one as it lifts.
  const bool isTap = touch.phase == engine::TouchPhase::Ended && !isSwiped_;
  if (swipe_.Length() < std::min(screen.x, screen.y) * (isTap ? shortestTap : shortest)) return;
  isSwiped_ = true;
  CheckInput(swipe_.x, swipe_.y);
  swipe_ = {};
}

void UnitPlimsk::CheckInput(float x, float y) {
  if (x == 0 && y == 0) return;
  // A way of (30, -40) is longer along y and gives "down". At equal lengths the vertical wins.
  if (std::abs(x) > std::abs(y)) {
    Move(x > 0 ? "right" : "left");
  } else {
    Move(y > 0 ? "up" : "down");
  }
}

void UnitPlimsk::Move(const std::string& direction) {
  if (!field_ || IsRolling()) return;
  const FieldPlimsk::Path path = field_->GetPath(currentCell_, direction);
  // At the edge nothing starts, so no move is counted.
  if (path.empty()) return;
  // Without its height the way gives a turn about the upright axis alone.
  const Vector3 way = (path.back()->transform->Position() - transform->Position()).Scaled({1, 0, 1});
  modelRoot->SetEulerAngles({0, ExtensionMethods::AngleSigned(Vector3::Forward(), way, Vector3::Up()), 0});
  // moveRoutine_ is what IsRolling asks and what StartGame stops.
  Start(MovePath(path), &moveRoutine_);
}

// Glides to the cell without counting a move or painting, and IsRolling does not notice it.
void UnitPlimsk::Move(CellPlimsk* cell) { Start(MoveToCell(cell)); }

Routine UnitPlimsk::MovePath(std::vector<Ref<CellPlimsk>> path) {
  // A roll over four cells counts as one move. It is counted before the painting, because the last
  // cell ends the level at once and the board passes this number on.
  Moves()->Increment(1);
  for (size_t i = 0; i < path.size(); i++) {
    Routine step = MoveToCell(path[i]);
    co_await step;
    if (!path[i]) co_return;  // the board has made way for another one
    // MoveToCell has made this the current cell by now, and the effects play there.
    if (path[i]->SetReady(field_->KeyMaterial())) PlayEffectsOfCell();
    if (!inputEnabled_) break;  // that was the last one
  }
  if (VibrationSystem()) VibrationSystem()->Vibrate(50);
  Squash();
  // Without a victory effect the long vibration and the animator's trigger are left out too.
  if (victoryEffectId != -1 && !inputEnabled_) PlayEffectsCompete();
}

Routine UnitPlimsk::MoveToCell(Ref<CellPlimsk> cell) {
  // The cell is asked for again after each frame, as its board may be destroyed during the wait.
  while (cell) {
    const Vector3 position = transform->Position();
    const Vector3 place = cell->transform->Position();
    const Vector3 target{place.x, position.y, place.z};
    // Needs an exact hit, so MoveToward must end on the target and not pass it.
    if (position == target) break;
    // At speed 10 and 0.02 seconds a frame this is 0.2, so a cell at distance 1 takes about five
    // frames.
    const float distance = engine::Client::Current().clock.Delta() * speed;
    transform->SetPosition(engine::Maths::MoveToward(position, target, distance));
    co_await FrameEnd();
  }
  if (cell) FinalMove(cell);
}

void UnitPlimsk::FinalMove(CellPlimsk* cell) {
  const Vector3 place = cell->transform->Position();
  transform->SetPosition({place.x, transform->Position().y, place.z});
  currentCell_ = cell;
}

void UnitPlimsk::PlayEffectsOfCell() {
  const Vector3 place = currentCell_->transform->Position() + Vector3::Up();
  if (cellEffectId != -1 && Effects()) Effects()->Play(cellEffectId, place, Quaternion::Identity());
  if (cellSoundId != -1 && Sounds()) Sounds()->Play(cellSoundId, {});
}

void UnitPlimsk::Squash() {
  if (!model_) return;
  // The one before may still run.
  TweenExtensions::StopAllTweens(model_->transform);
  // Starts from the scale at rest, since a stopped tween may leave the model half squashed. A
  // scale of (1, 1, 1) goes to (1.2, 1, 0.8).
  TweenExtensions::TweenScale(model_->transform, {}, modelScale_, modelScale_ + Vector3{0.2f, 0, -0.2f},
                              0.05f, TweenMode::PingPong, 1);
}

void UnitPlimsk::PlayEffectsCompete() {
  if (VibrationSystem()) VibrationSystem()->Vibrate(300);
  if (Effects()) Effects()->Play(victoryEffectId, transform->Position(), Quaternion::Identity());
  ExtensionMethods::SafeSetTrigger(animator, "victory");
}

void UnitPlimsk::Describe(engine::Type& type) {
  type.Field("speed", &UnitPlimsk::speed);
  type.Field("modelRoot", &UnitPlimsk::modelRoot);
  type.Field("cellEffectId", &UnitPlimsk::cellEffectId);
  type.Field("victoryEffectId", &UnitPlimsk::victoryEffectId);
  type.Field("cellSoundId", &UnitPlimsk::cellSoundId);
  type.Field("animator", &UnitPlimsk::animator);
}
ENGINE_TYPE(UnitPlimsk)

}  // namespace Morvik
