#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"
#include "economy/prices/ReferencePriceAds.h"
#include "projects/minor/krv/run/KRVResult.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik::UI::KRV {

// How a run has ended, its numbers and its pay, which is only granted when the page is left. An advert
// doubles the pay of a won run, and lets a lost one go on.
class WindowResultKRV : public Window {
 public:
  // One of these is shown.
  Ref<engine::Rectangle> completePlace;
  Ref<engine::Rectangle> lowAmmoPlace;
  Ref<engine::Rectangle> deathPlace;
  Ref<engine::Rectangle> x2Place;  // on the advert of a won run
  // These count up.
  Ref<engine::TextGraphic> damageAmount;
  Ref<engine::TextGraphic> savedAmmoCount;
  Ref<engine::TextGraphic> moneyAmount;
  Ref<engine::TextGraphic> timer;
  Ref<engine::TextGraphic> expa;
  Ref<engine::TextGraphic> playButtonLabel;
  std::string nextGameKey = "label_next_play";
  std::string againKey = "label_again";
  Ref<engine::Image> extraButtonIcon;
  Ref<engine::Sprite> extraMoneySprite;
  Ref<engine::Sprite> extraAmmoSprite;
  Ref<engine::Sprite> extraHealthSprite;
  Ref<engine::TextGraphic> extraButtonText;
  std::string extraRewardKey = "label_extra_reward";
  std::string extraAmmoKey = "label_extra_ammo";
  std::string extraHealthKey = "label_extra_health";
  Ref<engine::Button> buttonToHangar;
  Ref<engine::Button> buttonExtraReward;
  Ref<engine::Button> buttonPlay;
  Ref<ReferencePriceAds> extraRewardPrice = New<ReferencePriceAds>();
  ReferenceGetter rewardSoftRef{ReferenceType::Rewards, "rewards.result.soft"};
  ReferenceGetter rewardExpaRef{ReferenceType::Rewards, "rewards.result.expa"};
  int32_t digitsCount = 5;  // before a number is shortened
  Ref<UTView> view;
  // A number begins to count when its view has opened.
  Ref<UTView> viewDamage;
  Ref<UTView> viewAmmo;
  Ref<UTView> viewTime;
  Ref<UTView> viewExperience;
  Ref<UTView> viewMoney;
  Ref<UTView> viewExtraButton;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  enum class Format : uint8_t { Number, Time };

  void UpdateData(Morvik::KRV::KRVResult result);
  void RewardDamageCounter(float delay);
  void RewardAmmoCounter(float delay);
  void TimeCounter(float delay);
  // With `extra` they go on from the single pay to the doubled one.
  void RewardMoneyCounter(float delay, bool extra);
  void RewardExpCounter(float delay, bool extra);
  void CountReward(engine::TextGraphic* text, UTView* counterView, IPrice* reward, float delay, bool extra,
                   Routine& count);
  Routine Count(Ref<engine::TextGraphic> text, Ref<UTView> counterView, double from, double to, float delay,
                Format format);

  void OnExtraClick();
  void OnADSPay(bool resultPay);
  void OnHangarTween();
  // For the next start, which pays it if the game ends before the player has taken it.
  void KeepPay(int32_t times);
  void OnApplyResult(int32_t times);
  void OnPlayClick() {}  // how a run begins is up to the hangar
  void OnViewComplete(UTView* source, UIAnimationEvent event);

  Morvik::KRV::KRVResult result_ = Morvik::KRV::KRVResult::None;
  Ref<IPrice> rewardSoft_;
  Ref<IPrice> rewardExpa_;
  int32_t rewardCount_ = 1;  // how often each is paid
  Routine moneyCount_;
  Routine expaCount_;
};

}  // namespace Morvik::UI::KRV
