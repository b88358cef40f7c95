#include "projects/merge/guide/PanelIdle.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/board/ButtonRemoveUnitDunmarrows.h"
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
    TweenExtensions::StopAllTweens(hand->transform);
    hand->transform->SetLocalScale({});
  }
  if (idleTimer_ < patience) return;
  idleTimer_ = 0;
  Check();
}

bool PanelIdle::MayShow() {
  constexpr int64_t firstStep = 26;
  auto* tutorials = GetDatas<DataTutorials>(ReferenceType::Tutorials);
  const Morvik::DataTutorial* tutorial = tutorials ? tutorials->CurrentTutorial() : nullptr;
  const Page page = UI()->CurrentPage();
  return !active_ && hand && dataSlots_ && tutorial && tutorial->Step() >= firstStep &&
         (page == Page::Base || page == Page::Main);
}

void PanelIdle::Check() {
  if (!MayShow()) return;
  // The best ship earns more than all that the other moves bring, so it doesn't wait for them.
  active_ = ShowMerge() || ShowTrack(dataSlots_->FindIdleBest()) || ShowHomecoming() || ShowCrate() ||
            ShowTrack() || ShowFastBuy() || ShowBin();
}

bool PanelIdle::ShowMerge() {
  const auto [first, second] = dataSlots_->FindPair();
  const engine::Transform *from = panelSlots_ ? panelSlots_->PlaceOf(first) : nullptr,
                          *to = panelSlots_ ? panelSlots_->PlaceOf(second) : nullptr;
  if (!from || !to) return false;
  Slide(from->Position(), to->Position());
  return true;
}

// Two ships could merge if one came back from the water. Both are called before the water is offered to
// another one.
bool PanelIdle::ShowHomecoming() {
  if (!panelSlots_) return false;
  const engine::Transform* berth = panelSlots_->PlaceOf(dataSlots_->FindTwinOnTrack());
  if (berth) Tap(berth->Position());
  return berth;
}

// It may hold the equal of a ship that would otherwise be sent out.
bool PanelIdle::ShowCrate() {
  const engine::Transform* berth = panelSlots_ ? panelSlots_->PlaceOf(dataSlots_->FindCrate()) : nullptr;
  if (berth) Tap(berth->Position());
  return berth;
}

bool PanelIdle::ShowTrack() {
  for (DataSlot* slot : dataSlots_->ItemsOf<DataSlot>()) {
    if (!slot->IsEmpty() && slot->State == UnitState::Normal && ShowTrack(slot)) return true;
  }
  return false;
}

bool PanelIdle::ShowTrack(DataSlot* ship) {
  const engine::Transform* arrow = panelTrack_ ? panelTrack_->transform->FindBelow("TutorialArrow") : nullptr;
  const engine::Transform* from = panelSlots_ ? panelSlots_->PlaceOf(ship) : nullptr;
  if (!dataSlots_->HasFreeWay() || !arrow || !from) return false;
  Slide(from->Position(), arrow->Position());
  return true;
}

bool PanelIdle::ShowFastBuy() {
  auto* unit = GetData<DataUnitMerge>(ReferenceType::Units, settingsLevelHelper_->CurrentFastBuyUnitId());
  if (!unit || !buttonFastBuy_ || !dataSlots_->GetFree()) return false;
  if (!unit->Reference()->GetPrice(Payer())->Check(Payer(), 1)) return false;
  Tap(buttonFastBuy_->Position());
  return true;
}

bool PanelIdle::ShowBin() {
  if (!dataSlots_->NeedsBin()) return false;
  DataSlot* smallest = dataSlots_->FindSmallest();
  const engine::Transform* from = panelSlots_ ? panelSlots_->PlaceOf(smallest) : nullptr;
  const auto* bin = transform->Root()->object->GetBelow<ButtonRemoveUnitDunmarrows>(true);
  if (!from || !bin || smallest->State != UnitState::Normal) return false;
  if (!smallest->DataUnit()->NextUnit()) return false;  // nobody throws the best ships away
  Slide(from->Position(), bin->transform->Position());
  return true;
}

void PanelIdle::Tap(const engine::Vector3& place) {
  ShowAt(place);
  TweenExtensions::TweenScale(hand->transform, {this, &PanelIdle::OnEndTweenHand}, engine::Vector3::One(),
                              {1.2f, 1.2f, 1.2f}, 0.5f, TweenMode::PingPong, -1);
}

void PanelIdle::ShowAt(const engine::Vector3& place) {
  hand->transform->SetPosition(place);
  hand->transform->SetLocalScale(engine::Vector3::One());
  hand->object->SetActive(true);
}

void PanelIdle::Slide(const engine::Vector3& from, const engine::Vector3& to) {
  ShowAt(from);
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
