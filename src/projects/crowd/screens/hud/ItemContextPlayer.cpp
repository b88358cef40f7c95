/*
 * Keeps a label over a crowd up to date. Initialize binds it to the crowd and fills in what is set
 * once: name, colours and rank. From then on the strength follows the crowd's change event, while
 * EachFrame follows its position. Changes in strength also choose the animation, and
 * OnViewComplete leads back from the short ones to the resting one.
 */
#include "projects/crowd/screens/hud/ItemContextPlayer.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "economy/ranks/IRank.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/sound/SoundGetter.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/screens/hud/CoinDrop.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemContextPlayer::Initialize(const Params& parameters) {
  player_ = parameters.Get<PlayerCrowd>();
  if (!player_) return;
  object->name = player_->object->name;
  ExtensionMethods::SafeSetText(nick, player_->Name());
  ExtensionMethods::SafeSetColor(pointsBG, player_->Color());
  ExtensionMethods::SafeSetColor(directionalArrow, player_->Color());
  // The rank is asked for only if there is an icon to show it; a crowd without a rank leaves the
  // icon as it is.
  if (IRank* rank = rankIcon ? player_->Rank() : nullptr)
    ExtensionMethods::SafeSetSprite(rankIcon, rank->Icon());
  // Called once by hand, as the subscription below tells only of later changes.
  OnChange();
  player_->OnChange.Add(this, &ItemContextPlayer::OnChange);
  // The coin starts from this label's own rectangle, so it appears where the crowd was last
  // marked.
  player_->OnDeadByPlayer.Add(this, [this] { DropCoin(rectTransform, softResId); });
}

void ItemContextPlayer::EachFrame() {
  constexpr float lift = 64;
  if (!player_ || !player_->Root()) return;
  PointAt(player_->Root()->Position(), lift);
  // The name is switched only when its state differs from what is wanted, not in each frame.
  if (nick && nick->object->IsActiveSelf() != IsOnScreen()) nick->object->SetActive(IsOnScreen());
}

void ItemContextPlayer::OnChange() {
  if (!player_) return;
  ExtensionMethods::SafeSetText(count, engine::ToText(player_->Power()));
  ShowFull();
}

// Relies on OnChange having checked player_. For a maximum of 50, going from 49 to 50 plays
// Custom1, and the sound if the crowd is the player's; from 50 to 52 plays nothing; falling to 48
// plays Click, and reaching 50 again counts as new.
void ItemContextPlayer::ShowFull() {
  const bool isFull = player_->Power() >= player_->MaxRecruitCount();
  ExtensionMethods::SafeSetGOstate(maxUnitsPlace, isFull);
  if (!isFull) {
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Click);
  } else if (!wasFull_) {
    if (player_->IsMine()) ExtensionMethods::SafePlay(maxUnitsSound);
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Custom1);
  }
  // Must come last, since the branch above compares with the state before this change.
  wasFull_ = isFull;
}

// The animations

void ItemContextPlayer::WhenStarted() {
  UTExtensions::SafeSetComplete(view, this, &ItemContextPlayer::OnViewComplete);
}

void ItemContextPlayer::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Open); }

void ItemContextPlayer::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void ItemContextPlayer::OnViewComplete(UTView* completed, UIAnimationEvent event) {
  // Only these two pass into Hold; the animation for a full crowd is not followed by it here.
  if (completed == view && (event == UIAnimationEvent::Click || event == UIAnimationEvent::Open))
    view->PlayAnimation(UIAnimationEvent::Hold);
}

void ItemContextPlayer::Describe(engine::Type& type) {
  type.Field("nick", &ItemContextPlayer::nick);
  type.Field("count", &ItemContextPlayer::count);
  type.Field("pointsBG", &ItemContextPlayer::pointsBG);
  type.Field("directionalArrow", &ItemContextPlayer::directionalArrow);
  type.Field("rankIcon", &ItemContextPlayer::rankIcon);
  type.Field("softResId", &ItemContextPlayer::softResId);
  type.Field("maxUnitsPlace", &ItemContextPlayer::maxUnitsPlace);
  type.Field("maxUnitsSound", &ItemContextPlayer::maxUnitsSound);
  type.Field("view", &ItemContextPlayer::view);
}
ENGINE_TYPE(ItemContextPlayer)

}  // namespace Morvik
