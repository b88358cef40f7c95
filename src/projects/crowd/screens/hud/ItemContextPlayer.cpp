#include "projects/crowd/screens/hud/ItemContextPlayer.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "economy/ranks/IRank.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/sound/SoundGetter.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/match/BattleNotice.h"
#include "projects/crowd/screens/hud/CoinDrop.h"
#include "projects/crowd/screens/hud/ItemNearBonus.h"
#include "projects/crowd/screens/hud/PanelContextPlayers.h"
#include "ui/views/UTExtensions.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

constexpr float swellOfAlarm = 0.12f;  // times its size, while it pulses

}  // namespace

void ItemContextPlayer::Initialize(const Params& parameters) {
  player_ = parameters.Get<PlayerCrowd>();
  if (!player_) return;
  object->name = player_->object->name;
  ExtensionMethods::SafeSetText(nick, player_->Name());
  ExtensionMethods::SafeSetColor(pointsBG, player_->Color());
  ExtensionMethods::SafeSetColor(directionalArrow, player_->Color());
  if (IRank* rank = rankIcon ? player_->Rank() : nullptr)
    ExtensionMethods::SafeSetSprite(rankIcon, rank->Icon());
  OnChange();
  player_->OnChange.Add(this, &ItemContextPlayer::OnChange);
  player_->OnDeadByPlayer.Add(this, [this] { DropCoin(rectTransform, softResId); });
}

void ItemContextPlayer::EachFrame() {
  constexpr float lift = 64;
  if (!player_ || !player_->Root()) return;
  const engine::Vector3 root = player_->Root()->Position();
  PointAt(root, lift, root - engine::Vector3::Up() * (PlayerCrowd::labelHeight - 1));
  PlaceArrow();
  ExtensionMethods::SafeSetGOstate(nick, IsOnScreen() || player_->IsMine());
  StackSigns();
  ShowStakes();
  if (player_->IsMine()) LetBonusThrough();
}

// He runs to the bonus that is behind his own label.
void ItemContextPlayer::LetBonusThrough() {
  constexpr float sheer = 0.3f, pace = 10;
  auto* group = object->Get<engine::Group>();
  if (!group || !panel) return;
  const bool isInTheWay = std::ranges::any_of(panel->Pointers(), [&](ScreenPointer* mark) {
    const auto* bonus = As<ItemNearBonus>(mark);
    return bonus && bonus->HasBonus() && Hides(bonus);
  });
  const float share = std::min(1.0f, pace * engine::Client::Current().clock.Delta());
  group->alpha += ((isInTheWay ? sheer : 1) - group->alpha) * share;
}

// One that is far off is only an arrow, so that the edges of the screen show those that matter now.
void ItemContextPlayer::ShowStakes() {
  using Stakes = BattleNotice::Stakes;
  auto* own = player_->IsMine() ? nullptr : As<PlayerCrowd>(GameManager()->GetPlayer(0));
  std::optional<Stakes> stakes;
  if (own) stakes = BattleNotice::StakesOf(own, player_, isPrey_);
  const bool isStronger = stakes == Stakes::Danger, isShielded = own && player_->Shield();
  isPrey_ = stakes == Stakes::Prey;
  // The alarm sounds from about where there is still time to turn and run. It must go some way off before it
  // can alarm again. In the same way, one that was far off comes some way nearer before its mark is back,
  // which would flicker otherwise.
  constexpr float near = 50, away = 65, back = 65, far = 70;
  const float distance =
      own && own->Root() ? own->Root()->Position().DistanceTo(player_->Root()->Position()) : 0;
  isFar_ = !IsOnScreen() && distance >= (isFar_ ? back : far);
  ExtensionMethods::SafeSetGOstate(pointsBG, !isFar_);
  ExtensionMethods::SafeSetGOstate(shieldPlace, isShielded);
  ExtensionMethods::SafeSetGOstate(dangerPlace, isStronger && !isShielded);
  ExtensionMethods::SafeSetGOstate(preyPlace, isPrey_ && !isShielded);
  ExtensionMethods::SafeSetGOstate(costlyPlace, stakes == Stakes::Costly && !isShielded);
  ExtensionMethods::SafeSetGOstate(evenPlace, stakes == Stakes::Even && !isShielded);
  ShowAlarm(isStronger && !own->IsDead() && distance < (isNearDanger_ ? away : near));
}

void ItemContextPlayer::ShowAlarm(bool isNear) {
  if (isNear && !isNearDanger_) ExtensionMethods::SafePlay(alarmSound);
  isNearDanger_ = isNear;
  ExtensionMethods::SafeSetGOstate(alarmPlace, isNear);
  if (!isNear || !alarmPlace) return;
  constexpr float beat = 9;
  const float size = 1 + swellOfAlarm * std::sin(engine::Client::Current().clock.Now() * beat);
  alarmPlace->SetLocalScale(engine::Vector3::One() * size);
}

float ItemContextPlayer::SizeAtEdge() const {
  if (isFar_) return 1;  // the arrow alone would be too small
  return isNearDanger_ ? sizeOfAlarm : sizeAtEdge;
}

bool ItemContextPlayer::HasName() const { return nick && nick->object->IsActiveSelf(); }

// The mark of a full crowd stands on its name, or where that would be.
void ItemContextPlayer::StackSigns() {
  constexpr float first = 66, second = 112;
  if (maxUnitsPlace) maxUnitsPlace->SetAnchoredPosition({0, HasName() ? second : first});
}

// At the edge of the plate, which is wider than high: otherwise it would hide an arrow that points to the
// side.
void ItemContextPlayer::PlaceArrow() {
  constexpr float distance = 20;
  if (!pointsBG || !directionalArrow) return;
  auto* plate = As<engine::Rectangle>(pointsBG->transform);
  auto* arrow = As<engine::Rectangle>(directionalArrow->transform);
  if (!plate || !arrow) return;
  if (isFar_) return arrow->SetAnchoredPosition({});  // without its plate
  const float turn = eulerAngles.z * engine::Maths::degreesToRadians;
  const float edge =
      std::min(plate->Size().x / std::abs(std::sin(turn)), plate->Size().y / std::abs(std::cos(turn))) / 2;
  arrow->SetAnchoredPosition({0, -edge - distance});
}

// With the name and the mark of a full crowd above it, and the glow of the alarm around it.
engine::Vector2 ItemContextPlayer::Room() const {
  constexpr float arrow = 72;
  if (isFar_) return {arrow, arrow};
  engine::Vector2 own = ScreenPointer::Room();
  if (isNearDanger_ && alarmPlace) {
    const engine::Vector2 glow = alarmPlace->Size() * (Scale() * (1 + swellOfAlarm));
    own = {std::max(own.x, glow.x), std::max(own.y, glow.y)};
  }
  if (HasName()) {
    const engine::Vector2 most = As<engine::Rectangle>(nick->transform)->Size();
    own = {std::max(own.x, std::min(nick->PreferredWidth(), most.x)), own.y + most.y};
  }
  if (maxUnitsPlace && maxUnitsPlace->object->IsActiveSelf()) own.y += maxUnitsPlace->Height() * Scale();
  return own;
}

bool ItemContextPlayer::IsOwn() const { return player_ && player_->IsMine(); }

void ItemContextPlayer::OnChange() {
  if (!player_) return;
  ExtensionMethods::SafeSetText(people, engine::ToText(player_->People()));
  ExtensionMethods::SafeSetText(count, engine::ToText(player_->Power()));
  ShowFull();
}

void ItemContextPlayer::ShowFull() {
  const bool isFull = player_->Power() >= player_->MaxRecruitCount();
  ExtensionMethods::SafeSetGOstate(maxUnitsPlace, isFull);
  if (!isFull) {
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Click);
  } else if (!wasFull_) {
    if (player_->IsMine()) ExtensionMethods::SafePlay(maxUnitsSound);
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Custom1);
  }
  wasFull_ = isFull;
}

// The animations

void ItemContextPlayer::WhenStarted() {
  UTExtensions::SafeSetComplete(view, this, &ItemContextPlayer::OnViewComplete);
}

void ItemContextPlayer::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Open); }

void ItemContextPlayer::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void ItemContextPlayer::OnViewComplete(UTView* completed, UIAnimationEvent event) {
  if (completed == view && (event == UIAnimationEvent::Click || event == UIAnimationEvent::Open))
    view->PlayAnimation(UIAnimationEvent::Hold);
}

void ItemContextPlayer::Describe(engine::Type& type) {
  type.Field("nick", &ItemContextPlayer::nick);
  type.Field("people", &ItemContextPlayer::people);
  type.Field("count", &ItemContextPlayer::count);
  type.Field("pointsBG", &ItemContextPlayer::pointsBG);
  type.Field("directionalArrow", &ItemContextPlayer::directionalArrow);
  type.Field("rankIcon", &ItemContextPlayer::rankIcon);
  type.Field("softResId", &ItemContextPlayer::softResId);
  type.Field("maxUnitsPlace", &ItemContextPlayer::maxUnitsPlace);
  type.Field("maxUnitsSound", &ItemContextPlayer::maxUnitsSound);
  type.Field("dangerPlace", &ItemContextPlayer::dangerPlace);
  type.Field("preyPlace", &ItemContextPlayer::preyPlace);
  type.Field("costlyPlace", &ItemContextPlayer::costlyPlace);
  type.Field("evenPlace", &ItemContextPlayer::evenPlace);
  type.Field("shieldPlace", &ItemContextPlayer::shieldPlace);
  type.Field("alarmPlace", &ItemContextPlayer::alarmPlace);
  type.Field("sizeOfAlarm", &ItemContextPlayer::sizeOfAlarm);
  type.Field("alarmSound", &ItemContextPlayer::alarmSound);
  type.Field("view", &ItemContextPlayer::view);
}
ENGINE_TYPE(ItemContextPlayer)

}  // namespace Morvik
