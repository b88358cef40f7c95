#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "projects/skelvane/screens/frame/ClosingThroughView.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class SceneObject;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class DataUnitsSkelvane;

// The hub's main page, with a play button for each side. A button chooses the side and opens the character
// page. A new player is sent straight into his first match.
class WindowMainSkelvane : public ClosingThroughView<Window> {
 public:
  // The hunter's side
  Ref<engine::Button> toBattleKillerButton;
  Ref<engine::Image> imageToBattleKillerBtn, coloredManBG, maniacsIcon;
  Ref<engine::TextGraphic> labelButtonKillers, manCaption;
  Ref<engine::Rectangle> manCaptionPlace;
  Ref<ColorGetter> manNoCaptionColor, manCaptionColor;
  Ref<UTView> killerBtnView, viewManWarning;
  std::string textKillersKey = "label_play_as_killer";

  // The survivors' side
  Ref<engine::Button> toBattleSurvivorButton;
  Ref<engine::Image> imageToBattleSurvivorBtn, coloredSurvBG, survivorsIcon;
  Ref<engine::TextGraphic> labelButtonSurvivors, survCaption;
  Ref<engine::Rectangle> survCaptionPlace;
  Ref<ColorGetter> survNoCaptionColor, survCaptionColor;
  Ref<UTView> survivorBtnView, viewSurvWarning;
  std::string textSurvivorsKey = "label_play_as_survivor";

  std::string textComandReadyKey = "label_team_complete";  // for a side that the player's squad fills
  std::string newUnitKey = "caption_new_unit";
  std::string upgradeUnitKey = "caption_upgrade_unit";

  Ref<engine::Rectangle> rectButtons;  // takes the place of one of the next two, by the loot-box feature
  Ref<engine::Rectangle> rectButtonsCasesOn, rectButtonsCasesOff;
  Ref<engine::Button> exitButton;
  Ref<UTView> viewMain, viewExitButton;

  // The badge of the day's reward multiplier, with a sprite for 1.5, for 2 and for more.
  std::vector<Ref<engine::SceneObject>> modGO;
  std::vector<Ref<engine::Image>> modValues;
  std::vector<Ref<engine::Sprite>> modSprites;

  bool autoStart = false;
  Ref<engine::SceneObject> night;  // hides the camp from a new player, who is about to leave it

  void UpdateCharactersButtons();
  void CheckButtons();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void AfterShow(const Params& parameters) override;
  void ProcessClose(const Params& parameters) override;

 private:
  void UpdateByPlayer(float) { UpdateCharactersButtons(); }
  void UpdateButton(engine::Button* button, engine::Image* image, engine::TextGraphic* label,
                    const std::string& labelKey, int32_t team);
  void UpdateCaptionStates(int32_t team, engine::TextGraphic* caption, engine::Rectangle* container,
                           UTView* view, engine::Image* coloredBG, ColorGetter* noCaptionColor,
                           ColorGetter* captionColor);
  void ShowMultiplier();
  void ShowCharacter(engine::Image* icon, int32_t team);
  void OnBattleClick(int32_t team);
  bool IsNewPlayer();
  bool StartsByItself();
  Routine AutoStart();

  ReferenceGetter firstStartBattle_{ReferenceType::Bools, "bools.firstStart"};
  ReferenceGetter featureLootboxes_{ReferenceType::Features, "features.lootboxes"};
  Link<DataUnitsSkelvane> units_;
  Routine autoStarting_;
};

}  // namespace Morvik
