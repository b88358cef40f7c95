#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Map.h"
#include "engine/scene/SceneObject.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"
#include "world/input/ButtonKey.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class Renderer;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class DataUnitSkelvane;
class IBuffInfo;
class IInteractive;
class IQuest;
class IUIItem;
class IUnitController;
class ItemAbilityPassiveSkelvane;
class ItemAbilitySkelvane;
class ItemPlayerInfoSkelvane;
class ItemQuestView;
class PlayerSkelvane;
class ReferenceAbility;

// The HUD of a match. Nobody calls it: it follows the messages of the UI service and the player's unit. Its
// pages must be all those of a match, since hiding it clears it. The screen effects have a source file of
// their own.
class PanelBattleSkelvane : public Window {
 public:
  Ref<ColorGetter> maniacColor, survivorColor;
  std::vector<Ref<engine::Image>> situateColoredImages;  // they take the colour of the player's side
  Ref<engine::Button> toHangarButton, buttonMap, buttonUse, characteristicsButton;

  // The parents of its items.
  Ref<engine::Rectangle> characterManiakViewsPlace, characterSurvivalsViewsPlace;
  Ref<engine::Rectangle> rootContext;  // of all that follows the world
  Ref<engine::Rectangle> questsViewPlacer, buffsPlace, messagePlace;
  std::vector<Ref<engine::Rectangle>> abilityPlacers;  // one for each active ability
  Ref<engine::Rectangle> equipmentPlacer, passiveAbilityPlace;

  // The keys of the ability buttons and of the item buttons by position, and what the buttons call them.
  std::vector<ButtonKey> abilitiesButtons, itemsButtons;
  std::vector<std::string> abilitiesKeyNames, itemsKeyNames;

  Ref<UTView> view, viewExit, viewFaces, viewQuests, viewBuffs;
  Ref<UTView> viewEffect, viewPenalty, viewBottom, viewSeparator, viewButtonUse;
  Ref<engine::Image> fillHPAmount;
  Ref<engine::Rectangle> allertObject, allertTweenObject;  // a warning mark, and the part of it that pulses
  Ref<engine::SceneObject> bottomSeparator;                // shown while there are buffs
  Ref<engine::Image> nearObjectIcon, nearObjectBorder;     // the object in reach, and its progress
  Ref<engine::SceneObject> useKey;  // the badge of the key, hidden while a mini-game has it
  Ref<engine::SceneObject> penaltyParent, characteristicsDescription;
  Ref<engine::TextGraphic> penaltyText, penaltyTipText;

  // The screen effects.
  Ref<engine::Image> Darken;  // with a clear spot in its middle
  Ref<engine::Image> DarkenSolid;
  std::vector<Ref<engine::Image>> effectParts;  // the coloured border
  Ref<engine::Renderer> drugEffect;             // its material has "_Freq"
  Ref<engine::SceneObject> spiderTemplate;      // its first child turns, and the first child of that runs
  Ref<engine::Rectangle> spidersParent;
  Ref<engine::Image> endShoreImage;  // the veil at the end of a match

  void Reaction(Message message, const Params& parameters) override;

  // For content: sets the health bar, from 0 to 1; lets the warning mark pulse.
  void UpdateHP(float value);
  void OnPanelAlert();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void OnToBattle();
  void ResetUI();
  void Clear();
  void ClearQuests();
  void ClearAbils();
  void ClearBufs();
  void OnViewAnimationComplete(UTView* source, UIAnimationEvent event);

  Routine WaitForUnit();
  void OnPlayerInstantiated(PlayerSkelvane* player);
  void AddToLog(const Params& line);
  void UpdateQuest(IQuest* quest);
  void OnNearObjectChanged(IInteractive* near);
  void LeaveLastNear();
  void ShowNearIcon(bool interactable = true);
  void OnInteractiveProgress(float progress);
  void UpdatePenalty(float value);
  void ShowPenaltyDescription();
  Routine KeepPenaltyDescriptionOpen();

  void UpdateAbilities();
  ItemAbilityPassiveSkelvane* AddPassive(ReferenceAbility* ability, DataUnitSkelvane* character, bool atOnce);
  void OnGetItem(const Params& parameters);
  void OnLoseItem(ReferenceAbility* item);
  void OnKey(ButtonKey key);
  void AddBuff(IBuffInfo* buff);
  Routine CheckBuffs();
  void ShowBuffRow(bool show);

  void ReactWithEffect(Message message, const Params& parameters);
  void DarkAroundEffect(bool show, const Params& parameters);
  void ColoredBorderEffect(bool show, const Params& parameters);
  void FocusDarken(IInteractive* target, const engine::Color& color);
  void FocusOnCurrentObject();
  engine::Vector2 SpotOver(IInteractive* target);
  void DrugEffect(bool on);
  void ReleaseSpiders();
  void RunSpider(engine::SceneObject* spider);
  void TurnAndRunOn(engine::SceneObject* spider, float pause);
  Routine FadeVeilIn(float time);

  Link<IUnitController> unit_;
  Link<IInteractive> lastNear_;
  bool mineFaceInstantiated_ = false;  // the local player has his row
  std::vector<Ref<ItemPlayerInfoSkelvane>> playerInfos_;
  std::vector<Ref<IUIItem>> itemContexts_, itemsLog_;
  std::vector<Ref<ItemAbilitySkelvane>> abilities_, equipments_;
  std::vector<Ref<ItemAbilityPassiveSkelvane>> passiveAbilities_;
  engine::Map<std::string, Ref<ItemAbilityPassiveSkelvane>>
      addedPassives_;  // of picked-up items, by their ids
  engine::Map<std::string, Ref<ItemQuestView>> quests_;
  std::vector<Ref<engine::SceneObject>> spiders_;
  std::optional<int32_t> drugTween_;
  Routine buffCheck_, penaltyDescription_, shorePlay_;
};

}  // namespace Morvik
