/*
 * Counts the time since the last press and, after 14 seconds without one, lets the hand show a
 * move that can be made now: a merge, else a ship for the track, else a purchase. EachFrame runs
 * the timer, Check asks MayShow and tries the three in that order, and the first that succeeds
 * sets active_. No further hint starts until a press clears active_ and shrinks the hand to
 * nothing.
 */
#include "projects/merge/guide/PanelIdle.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/board/PanelSlots.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/data/units/ReferenceSettingsLevelHelper.h"
#include "projects/merge/hud/HarbourEffect.h"
#include "projects/merge/track/PanelTrack.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

void PanelIdle::WhenStarted() {
  engine::SceneObject* scene = transform->Root()->object;
  dataSlots_ = GetDatas<DataSlots>(ReferenceType::Slots);
  panelSlots_ = scene->GetBelow<PanelSlots>(true);
  panelTrack_ = scene->GetBelow<PanelTrack>(true);
  engine::Transform* button = ExtensionMethods::FindRecursively(scene->transform, "ButtonFastBuy");
  buttonFastBuy_ = button ? button->Find("TutorialArrow") : nullptr;
  settingsLevelHelper_ = New<ReferenceSettingsLevelHelper>();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  // ShowAt switches the object on for a hint. After that a press hides the hand by its scale
  // alone.
  ExtensionMethods::SafeSetGOstate(hand, false);
}

void PanelIdle::EachFrame() {
  constexpr float patience = 14;
  engine::Client& client = engine::Client::Current();
  idleTimer_ += client.clock.Delta();
  if (client.Of<engine::Input>().WasPressed(engine::Key::Primary)) {
    idleTimer_ = 0;
    active_ = false;
    if (!hand) return;
    // The tween has to stop before the scale is cleared, because the one from ShowFastBuy drives
    // the scale and would bring the hand back.
    TweenExtensions::StopAllTweens(hand->transform);
    hand->transform->SetLocalScale({});
  }
  if (idleTimer_ < patience) return;
  // Restarting before the check means that a failed one is repeated after another 14 seconds, not
  // in the next frame.
  idleTimer_ = 0;
  Check();
}

bool PanelIdle::MayShow() {
  constexpr int64_t firstStep = 26;
  auto* tutorials = GetDatas<DataTutorials>(ReferenceType::Tutorials);
  const Morvik::DataTutorial* tutorial = tutorials ? tutorials->CurrentTutorial() : nullptr;
  const Page page = UI()->CurrentPage();
  // The Show methods use hand and dataSlots_ without testing them, so both must be tested here.
  return !active_ && hand && dataSlots_ && tutorial && tutorial->Step() >= firstStep &&
         (page == Page::Base || page == Page::Main);
}

void PanelIdle::Check() {
  // The first success ends the search. If nothing can be shown, active_ stays false and the next
  // interval tries again.
  if (MayShow()) active_ = ShowMerge() || ShowTrack() || ShowFastBuy();
}

bool PanelIdle::ShowMerge() {
  const std::vector<Ref<DataSlot>> slots = dataSlots_->ItemsOf<DataSlot>();
  const auto isOpen = [](DataSlot* slot) { return !slot->IsEmpty() && slot->State == UnitState::Normal; };
  // With units A, B, A in the slots the hand slides from the first to the third.
  for (DataSlot* slot : slots) {
    if (!isOpen(slot)) continue;
    for (DataSlot* other : slots) {
      if (other == slot || !isOpen(other) || other->UnitId != slot->UnitId) continue;
      if (!slot->DataUnit() || !slot->DataUnit()->NextUnit()) break;  // the best ships don't merge
      engine::Transform *from = panelSlots_ ? panelSlots_->PlaceOf(slot) : nullptr,
                        *to = panelSlots_ ? panelSlots_->PlaceOf(other) : nullptr;
      // ShowTrack then gets its turn.
      if (!from || !to) return false;
      Slide(from->Position(), to->Position());
      return true;
    }
  }
  return false;
}

bool PanelIdle::ShowTrack() {
  engine::Transform* arrow = panelTrack_ ? panelTrack_->transform->FindBelow("TutorialArrow") : nullptr;
  if (!dataSlots_->HasFreeWay() || !arrow || !panelSlots_) return false;
  for (DataSlot* slot : dataSlots_->ItemsOf<DataSlot>()) {
    engine::Transform* from = panelSlots_->PlaceOf(slot);
    if (slot->IsEmpty() || slot->State != UnitState::Normal || !from) continue;
    Slide(from->Position(), arrow->Position());
    return true;
  }
  return false;
}

bool PanelIdle::ShowFastBuy() {
  auto* unit = GetData<DataUnitMerge>(ReferenceType::Units, settingsLevelHelper_->CurrentFastBuyUnitId());
  // A bought ship needs a free slot, so a full board rules this hint out whatever the price.
  if (!unit || !buttonFastBuy_ || !dataSlots_->GetFree()) return false;
  if (!unit->Reference()->GetPrice(Payer())->Check(Payer(), 1)) return false;
  ShowAt(buttonFastBuy_->Position());
  TweenExtensions::TweenScale(hand->transform, {this, &PanelIdle::OnEndTweenHand}, engine::Vector3::One(),
                              {1.2f, 1.2f, 1.2f}, 0.5f, TweenMode::PingPong, -1);
  return true;
}

void PanelIdle::ShowAt(const engine::Vector3& place) {
  hand->transform->SetPosition(place);
  hand->transform->SetLocalScale(engine::Vector3::One());
  hand->object->SetActive(true);
}

void PanelIdle::Slide(const engine::Vector3& from, const engine::Vector3& to) {
  ShowAt(from);
  // The tween works in the space of the hand's parent, while ShowAt takes world positions, so both
  // ends are converted here.
  engine::Transform* space = hand->transform->Parent();
  TweenExtensions::TweenPosition(hand->transform, {this, &PanelIdle::OnEndTweenHand},
                                 space->PointToLocal(from), space->PointToLocal(to), 1.1f, TweenMode::OneWay,
                                 -1, 0.4f);
}

void PanelIdle::OnEndTweenHand() { HarbourEffect::Play(effectTutorialAttention, hand->transform); }

void PanelIdle::Describe(engine::Type& type) {
  type.Field("hand", &PanelIdle::hand);
  type.Field("effectTutorialAttention", &PanelIdle::effectTutorialAttention);
}
ENGINE_TYPE(PanelIdle)

}  // namespace Morvik
