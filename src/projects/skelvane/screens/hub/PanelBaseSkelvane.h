#pragma once

#include <vector>

#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class SceneObject;
class Slider;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataQuestsSkelvane;
class DataSocialNetworks;
class DataUnitSkelvane;
class DataUnitsSkelvane;

// The bar above the hub's pages: the player's name, level and money, and the navigation buttons. A button has
// a mark while something waits behind it.
class PanelBaseSkelvane : public Window {
 public:
  // The player
  Ref<engine::TextGraphic> usernameText, levelText;
  Ref<engine::Slider> rankPercent;
  Ref<engine::Rectangle> warningAccountBind;  // shown while the account is linked to no sign-in
  Ref<engine::Image> curUnitIcon;
  Ref<engine::Rectangle> resourceDrawerPlace;
  std::vector<ReferenceGetter> resourcesToDraw;
  ReferenceGetter usernameString, bindGoogleBool, bindGameCenterBool, bindFacebookBool;
  ReferenceGetter experience{ReferenceType::Resources, "resources.experience"};

  // Navigation
  Ref<engine::Button> homeButton, backButton, shopButton, statesButton, settingsButton;
  Ref<engine::Button> tournamentButton, friendsButton, questsButton, socialButton, unitsButton;
  Ref<engine::Image> backIcon;
  Ref<engine::Sprite> backSprite, exitSprite;  // the second is for the main page
  Ref<engine::Rectangle> questsWarning, invitesWarning, socialsWarning, shopWarning, unitsWarning;
  ReferenceGetter giftAction;  // any of the shop's gifts: they share their cooldown

  Ref<UTView> socialBtnView, viewQuestWarning, viewInvitesWarning, viewShopButton, viewUser;
  Ref<engine::SceneObject> snowEffect, flowersEffect;  // for New Year and for 8 March

  void Reaction(Message message, const Params& parameters) override;

  void UpdateRank();
  // Creates the counters, once.
  void UpdateResources();
  void UpdateUsername();
  void UpdateBindState();
  void UpdateUnitsWarning();
  void UpdateQuestButton();
  void UpdateFriendsButton(float = 0);
  void UpdateSocialWarning();
  void UpdatePurchasesWarning();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void ShowSeason();
  void BindButtons();
  void FollowRecords();
  void UpdateMarks();
  void UpdateHomeButton();
  void OnBackClick();
  void OnShopClick();
  void OnViewAnimationComplete(UTView* completed, UIAnimationEvent event);

  Link<DataQuestsSkelvane> quests_;
  Link<DataUnitsSkelvane> units_;
  Link<DataSocialNetworks> socials_;
  Link<DataUnitSkelvane> lastUnit_;  // the current character of the current side
  std::vector<Ref<UTView>> viewResources_;
  bool initialized_ = false;
};

}  // namespace Morvik
