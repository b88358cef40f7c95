/*
 * Keeps the battle display in step with the player, the current enemy and the blocks of the run.
 * AfterShow takes the blocks and the player and fills the panel; enemies come later, through the
 * PlayerReady message. From then on, changes of health, ammunition and distance call the Update
 * methods, which read the values from the followed objects. OnViewComplete keeps two flags that
 * tell whether the health and enemy views have finished opening, and these hold back the Click
 * animation until then. Other messages show hints or numbers that remove themselves.
 */
#include "projects/minor/krv/screens/PanelBattleKRV.h"

#include <utility>

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/values/DataLong.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "media/colors/ColorGetter.h"
#include "projects/minor/krv/fight/EnemyKRV.h"
#include "projects/minor/krv/fight/UnitControllerKRV.h"
#include "projects/minor/krv/fight/WeaponKRV.h"
#include "projects/minor/krv/run/GeneratedBlock.h"
#include "projects/minor/krv/screens/ItemLevelState.h"
#include "screens/pieces/ItemParameterView.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::KRV {

using Morvik::KRV::EnemyKRV;
using Morvik::KRV::SimpleTutor;
using Morvik::KRV::UnitControllerKRV;

void PanelBattleKRV::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(buttonToHangar, this, &PanelBattleKRV::OnHangarTween);
  // One handler serves these four views and tells them apart by its source.
  for (UTView* reported : {view.Get(), viewHealth.Get(), viewAmmo.Get(), viewEnemy.Get()})
    UTExtensions::SafeSetComplete(reported, this, &PanelBattleKRV::OnViewComplete);
}

// A press counts only while the panel is on screen. With no player the message still goes out, as
// only a player whose run has ended holds it back.
void PanelBattleKRV::OnHangarTween() {
  // Once the run is over, the way to the hangar is by its result, with the pay.
  if (onScreen && !(player_ && player_->HasEnded()))
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
}

void PanelBattleKRV::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  switch (message) {
    case Message::AddMoney:
      return PopUpItem(UIItemType::ItemEarningView);
    case Message::GetItem:
      return PopUpItem(UIItemType::ItemEquipmentIcon);
    case Message::DamageView:
      return PopUpDamage(parameters);
    case Message::PlayerReady:
      // SetEnemy accepts null, which means that there is no enemy now and closes the enemy's view.
      return SetEnemy(parameters.Get<EnemyKRV>());
    case Message::TutorialStepComplete:
      return ShowTutor(parameters);
    case Message::TutorialCompleted:
      return ExtensionMethods::SafeSetGOstate(tutorPlace, false);
    default:
      return;
  }
}

void PanelBattleKRV::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  blocks_ = parameters.Get<std::vector<Ref<GeneratedBlock>>>();
  // The enemy's view has to open anew after each showing, so SetEnemy must not take it for open.
  enemyInited_ = false;
  Follow(parameters.Get<UnitControllerKRV>());
  UTExtensions::SafeAnimate(viewTutorText, UIAnimationEvent::Hold);
  UpdateEnemyInfo(0);
  // UpdateAmmoInfo writes the number alone. UpdateAmmo would also play Click, and ammunition has
  // no flag to hold that back.
  UpdateAmmoInfo();
  UpdateLevelsInfo();
  // Lowered before Open starts and raised by OnViewComplete at its end. The UpdateHealth call
  // below can then write the number without playing Click over the opening.
  healthInited_ = false;
  UTExtensions::SafeAnimate(viewHealth, UIAnimationEvent::Open);
  UTExtensions::SafeAnimate(viewAmmo, UIAnimationEvent::Open);
  ShowStage();
  ShowCrossHair();
  UpdateHealth(0);
}

// Starts the closing animations; the enemy's box is switched off later, when OnViewComplete hears
// of the end of Actuate. Listeners on the player and the enemy remain until Follow or SetEnemy
// replaces them.
void PanelBattleKRV::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  UTExtensions::SafeKillAnimations(viewTutorText);
  for (UTView* hidden : {viewAmmo.Get(), viewHealth.Get(), viewEnemy.Get()})
    UTExtensions::SafeAnimate(hidden, UIAnimationEvent::Actuate);
}

void PanelBattleKRV::OnViewComplete(UTView* source, UIAnimationEvent event) {
  if (source == view) {
    if (event == UIAnimationEvent::Actuate) view->PlayAnimation(UIAnimationEvent::Open);
  } else if (source == viewHealth) {
    if (event == UIAnimationEvent::Open) healthInited_ = true;
  } else if (source == viewEnemy) {
    if (event == UIAnimationEvent::Open) enemyInited_ = true;
    // Only an end of closing goes past this line. After Actuate the box goes off even if there is
    // an enemy, because the panel itself is being hidden.
    if (event != UIAnimationEvent::Close && event != UIAnimationEvent::Actuate) return;
    // For example, one enemy leaves and Close starts, then another comes and Open starts. If the
    // end of Close is reported after that, switching the box off would hide the new enemy.
    if (event == UIAnimationEvent::Close && enemy_) return;  // the next one has come meanwhile
    enemyInfo->SetActive(false);
    enemyInited_ = false;
  }
}

// The player

void PanelBattleKRV::Follow(UnitControllerKRV* player) {
  // A weapon that was replaced in the shop has taken its listeners along.
  if (player_) {
    // The old listeners go first, as the same player may be given again at the next showing and
    // would otherwise report each change twice.
    player_->hp->OnChangeCurrent.Remove(this, &PanelBattleKRV::UpdateHealth);
    if (auto* weapon = player_->CurrentWeapons())
      weapon->ammo->OnChangeCurrent.Remove(this, &PanelBattleKRV::UpdateAmmo);
  }
  player_ = player;
  // Without a player the texts keep their last values, since the Update methods check player_
  // before they write.
  if (!player) return;
  player->hp->OnChangeCurrent.Add(this, &PanelBattleKRV::UpdateHealth);
  // Ammunition belongs to the weapon held at this moment, so a weapon changed later is followed
  // only after another call. An unarmed player has none to follow.
  if (auto* weapon = player->CurrentWeapons())
    weapon->ammo->OnChangeCurrent.Add(this, &PanelBattleKRV::UpdateAmmo);
}

void PanelBattleKRV::UpdateHealth(float) {
  // Click waits for the end of Open, but the number is written either way.
  if (healthInited_) UTExtensions::SafeAnimate(viewHealth, UIAnimationEvent::Click);
  UpdatePlayerState();
}

void PanelBattleKRV::UpdatePlayerState() {
  if (player_) ExtensionMethods::SafeSetText(lifeAmount, engine::ToText(player_->hp->current));
}

void PanelBattleKRV::UpdateAmmo(float) {
  UTExtensions::SafeAnimate(viewAmmo, UIAnimationEvent::Click);
  UpdateAmmoInfo();
}

void PanelBattleKRV::UpdateAmmoInfo() {
  if (player_ && player_->CurrentWeapons())
    textAmmoAmount->SetText(engine::ToText(player_->CurrentWeapons()->ammo->current));
}

void PanelBattleKRV::ShowStage() {
  // The stage counts from 0 and is shown from 1, so a stored 0 reads as 1.
  if (auto* stage = longStage.GetData<DataLong>())
    ExtensionMethods::SafeSetText(stageValue, std::to_string(stage->Value() + 1));
}

void PanelBattleKRV::ShowCrossHair() {
  // The sight comes from the weapon chosen in the collection, not from the one the player object
  // holds. With no choice the image stays as it was.
  auto* weapons = GetDatas<DataWeapons>(ReferenceType::Weapons);
  if (DataWeapon* weapon = weapons ? weapons->Current() : nullptr)
    ExtensionMethods::SafeSetSprite(crossHairImage, weapon->Reference()->GetIcon({"cross"}));
}

void PanelBattleKRV::UpdateLevelsInfo() {
  // The strip is rebuilt from nothing at each showing; without this the items of the last run
  // would stay beside the new ones.
  ListItem::DestroyAll(levelStates_);
  // The first block is only walked through.
  for (int32_t i = 1; i < std::ssize(blocks_); i++) {
    // The item gets its index along with the block: four blocks give items 1, 2 and 3. std::ssize
    // is signed, so an empty list or a single block gives none.
    levelStates_.push_back(ExtensionMethods::Create<ItemLevelState>(UIItemType::ItemLevelState,
                                                                    levelsItemsPlace, {blocks_[i], i}));
  }
}

// The enemy

void PanelBattleKRV::SetEnemy(EnemyKRV* enemy) {
  // The enemy that leaves must stop reporting, or its changes would animate the view of the next
  // one.
  if (enemy_) {
    enemy_->hp->OnChangeCurrent.Remove(this, &PanelBattleKRV::UpdateEnemy);
    enemy_->Distance->OnChangeCurrent.Remove(this, &PanelBattleKRV::UpdateEnemyInfo);
  }
  enemy_ = enemy;
  if (enemy) {
    enemy->hp->OnChangeCurrent.Add(this, &PanelBattleKRV::UpdateEnemy);
    enemy->Distance->OnChangeCurrent.Add(this, &PanelBattleKRV::UpdateEnemyInfo);
  }
  // Without a view the box simply follows the presence of an enemy. With one, an enemy that
  // replaces another in an open box starts no animation, as neither branch below applies, and only
  // the texts change.
  if (!viewEnemy) {
    enemyInfo->SetActive(enemy);
  } else if (enemy && !enemyInited_) {
    // The box is switched on before its opening is played; OnViewComplete switched it off at the
    // last closing.
    enemyInfo->SetActive(true);
    viewEnemy->PlayAnimation(UIAnimationEvent::Open);
  } else if (!enemy && enemyInfo->IsActive()) {  // it may still be opening
    // Lowered at the start of closing, not at its end, so that an enemy who comes meanwhile opens
    // the view again.
    enemyInited_ = false;
    viewEnemy->PlayAnimation(UIAnimationEvent::Close);
  }
  // Fills in the new enemy without waiting for its first change. For null it returns at once, so
  // the old name and health stay readable while the box closes.
  UpdateEnemyInfo(0);
  const bool isBoss = enemy && enemy->IsBoss();
  bossPlacer->SetActive(isBoss);
  if (isBoss) UTExtensions::SafeAnimate(viewBoss, UIAnimationEvent::Open);
}

void PanelBattleKRV::UpdateEnemy(float) {
  if (enemyInited_) UTExtensions::SafeAnimate(viewEnemy, UIAnimationEvent::Click);
  UpdateEnemyState();
}

// Also listens to the distance, so the name is written again at each step the enemy takes.
void PanelBattleKRV::UpdateEnemyInfo(float) {
  if (!enemy_) return;
  // The name of the scene object serves as the key of the translation.
  textEnemyName->SetText(ExtensionMethods::Translate(enemy_->object->name));
  UpdateEnemyState();
}

void PanelBattleKRV::UpdateEnemyState() {
  if (!enemy_) return;
  textEnemyHP->SetText(ExtensionMethods::ToFormatNumber(enemy_->hp->current, damageDigitsCont));
  sliderEnemyHP->SetValue(enemy_->hp->Percent());
  sliderLevelTimeout->SetValue(enemy_->Distance->Percent());
  // The distance is rounded for the text while the slider takes the exact share: 12.3 reads as 12
  // before the unit.
  textTimeLeft->SetText(engine::ToText(engine::Maths::Round(enemy_->Distance->current)) + " " +
                        ExtensionMethods::Translate("m"));
}

// Hints and numbers that pop up

void PanelBattleKRV::ShowTutor(const Params& parameters) {
  auto* tutor = parameters.Get<SimpleTutor>();
  // Stays on from step to step, with the text and icon replaced, until TutorialCompleted switches
  // it off.
  tutorPlace->object->SetActive(true);
  tutorText->SetText(ExtensionMethods::Translate(tutor->Text()));
  ExtensionMethods::SafeSetSprite(tutorIcon, tutor->Icon());
}

void PanelBattleKRV::PopUp(UIItemType type, const Params& parameters) {
  auto* item = ExtensionMethods::Create<ItemParameterView>(type, contextPlace, parameters);
  // The item destroys itself when Open ends. The panel keeps no list of these, so several can be
  // on screen together.
  item->Animate(UIAnimationEvent::Open, {item, &ItemParameterView::DestroySelf});
}

void PanelBattleKRV::PopUpItem(UIItemType type) {
  const int32_t amount = ExtensionMethods::Round(engine::Client::Current().random.Int(1, 999), 1);
  PopUp(type, {std::string("Icons/Equipments/accelerator"), std::string("item"), engine::Color::Yellow(),
               "+" + std::to_string(amount), engine::Color::Green()});
}

void PanelBattleKRV::PopUpDamage(const Params& parameters) {
  // Values are taken from the message by type, not by position: a bool for critical, a float for
  // the damage, then the transform and the vector that are passed on to the item.
  const bool isCritical = parameters.Get<bool>();
  ColorGetter* color = isCritical ? criticalDamage : commonDamage;
  PopUp(UIItemType::ItemDamageContext,
        {std::string(), std::string(), engine::Color::White().WithAlpha(0),
         ExtensionMethods::ToFormatNumber(parameters.Get<float>(), damageDigitsCont), color->Color(),
         parameters.Get<engine::Transform>(), false, isCritical, parameters.Get<engine::Vector2>()});
}

void PanelBattleKRV::Describe(engine::Type& type) {
  type.Field("buttonToHangar", &PanelBattleKRV::buttonToHangar);
  type.Field("enemyInfo", &PanelBattleKRV::enemyInfo);
  type.Field("stageValue", &PanelBattleKRV::stageValue);
  type.Field("crossHairImage", &PanelBattleKRV::crossHairImage);
  type.Field("sliderEnemyHP", &PanelBattleKRV::sliderEnemyHP);
  type.Field("sliderLevelTimeout", &PanelBattleKRV::sliderLevelTimeout);
  type.Field("levelsItemsPlace", &PanelBattleKRV::levelsItemsPlace);
  type.Field("criticalDamage", &PanelBattleKRV::criticalDamage);
  type.Field("commonDamage", &PanelBattleKRV::commonDamage);
  type.Field("textEnemyName", &PanelBattleKRV::textEnemyName);
  type.Field("textEnemyHP", &PanelBattleKRV::textEnemyHP);
  type.Field("textTimeLeft", &PanelBattleKRV::textTimeLeft);
  type.Field("textAmmoAmount", &PanelBattleKRV::textAmmoAmount);
  type.Field("lifeAmount", &PanelBattleKRV::lifeAmount);
  type.Field("contextPlace", &PanelBattleKRV::contextPlace);
  type.Field("damageDigitsCont", &PanelBattleKRV::damageDigitsCont);
  type.Field("longStage", &PanelBattleKRV::longStage);
  type.Field("tutorPlace", &PanelBattleKRV::tutorPlace);
  type.Field("tutorText", &PanelBattleKRV::tutorText);
  type.Field("tutorIcon", &PanelBattleKRV::tutorIcon);
  type.Field("view", &PanelBattleKRV::view);
  type.Field("viewTutorText", &PanelBattleKRV::viewTutorText);
  type.Field("viewHealth", &PanelBattleKRV::viewHealth);
  type.Field("viewAmmo", &PanelBattleKRV::viewAmmo);
  type.Field("viewEnemy", &PanelBattleKRV::viewEnemy);
  type.Field("viewBoss", &PanelBattleKRV::viewBoss);
  type.Field("bossPlacer", &PanelBattleKRV::bossPlacer);
}
ENGINE_TYPE(PanelBattleKRV)

}  // namespace Morvik::UI::KRV
