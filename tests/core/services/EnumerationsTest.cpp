/*
 * Walks through the name tables of the enumerations listed in its single test and checks that
 * names can be told apart and that shared numbers are the known ones. A template turns the list of
 * types into pointers to their tables. The loop then looks up each entry by name and by value,
 * reports name clashes on the spot, and collects shared values into one string that is compared at
 * the end. An enumeration is covered just when it is named in the list, so a new one needs its
 * header and a place there.
 */
#include <gtest/gtest.h>

#include "combat/alerts/AlertSource.h"
#include "combat/alerts/AlertType.h"
#include "combat/crashing/DestroyType.h"
#include "combat/health/ColliderType.h"
#include "combat/interaction/ActionType.h"
#include "combat/interaction/InteractionAction.h"
#include "combat/weapons/ModuleSlot.h"
#include "combat/weapons/WeaponClass.h"
#include "core/console/Cheat.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/PlatformType.h"
#include "core/helpers/RichColor.h"
#include "core/messages/Message.h"
#include "core/messages/MessageType.h"
#include "core/services/StaticType.h"
#include "data/files/FileType.h"
#include "data/levels/MapTheme.h"
#include "data/levels/MapType.h"
#include "data/options/OptionType.h"
#include "data/options/OptionsGroupType.h"
#include "data/references/AssetBundleType.h"
#include "data/references/ReferenceType.h"
#include "data/saves/SaveKey.h"
#include "data/statistics/StatisticParameter.h"
#include "data/stats/SettingName.h"
#include "economy/bonuses/BonusPlace.h"
#include "economy/bonuses/RandomBonusType.h"
#include "economy/boxes/PriceBase.h"
#include "economy/calendar/DateEvents.h"
#include "economy/offers/ItemShopState.h"
#include "economy/offers/ItemShopType.h"
#include "economy/offers/WeaponSlot.h"
#include "economy/quests/QuestSection.h"
#include "economy/quests/QuestState.h"
#include "economy/resources/ValutaName.h"
#include "economy/rewards/RRUType.h"
#include "media/effects/EffectTarget.h"
#include "media/effects/HitType.h"
#include "media/effects/ObjectControllerType.h"
#include "media/tweens/Ease.h"
#include "media/tweens/LoopType.h"
#include "media/tweens/RotateMode.h"
#include "media/tweens/TweenMode.h"
#include "media/tweens/TweenParameter.h"
#include "online/connector/NetEvent.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/friends/FriendsActionType.h"
#include "online/friends/InviteType.h"
#include "projects/crowd/data/objects/ObjectGroup.h"
#include "projects/farm/board/PlantCountMode.h"
#include "projects/farm/data/PopupType.h"
#include "projects/farm/data/plants/FenceType.h"
#include "projects/farm/data/plants/HarvestType.h"
#include "projects/farm/data/plants/PlantRarity.h"
#include "projects/farm/data/plants/SeedsImageAnimation.h"
#include "projects/farm/data/plants/SeedsImageDensity.h"
#include "projects/farm/data/plots/GardenMode.h"
#include "projects/farm/data/plots/IdleIncomeCollectType.h"
#include "projects/farm/data/plots/SlotState.h"
#include "projects/hero/data/skins/SkinGroupHero.h"
#include "projects/hero/data/weapons/WeaponHeroType.h"
#include "projects/hero/enemies/EnemyTypeHero.h"
#include "projects/hero/player/DeathType.h"
#include "projects/hero/world/AllyTypeHero.h"
#include "projects/hero/world/ChestType.h"
#include "projects/hero/world/SayTextTypeHero.h"
#include "projects/merge/data/board/OfflineEarningGettingType.h"
#include "projects/merge/data/board/UnitAction.h"
#include "projects/merge/data/board/UnitBoxType.h"
#include "projects/merge/data/board/UnitState.h"
#include "projects/minor/krv/run/KRVResult.h"
#include "projects/skelvane/abilities/MiniGameType.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/data/abilities/AbilityType.h"
#include "projects/skelvane/hints/HintInteractiveState.h"
#include "projects/skelvane/hints/HintPositioningType.h"
#include "projects/skelvane/map/spawners/SpawnGroup.h"
#include "projects/skelvane/map/traps/TrapLogicType.h"
#include "projects/skelvane/match/Corner.h"
#include "projects/skelvane/screens/hud/UIScreenEffect.h"
#include "projects/traffic/BonusType.h"
#include "projects/traffic/CamState.h"
#include "projects/traffic/TasksTypes.h"
#include "projects/traffic/data/cars/PageUnlock.h"
#include "screens/hud/BattleResult.h"
#include "services/ads/RequestADSType.h"
#include "ui/controls/ObjectState.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/Page.h"
#include "ui/pages/UIInstantiateMode.h"
#include "ui/pages/WindowRequestType.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/tips/TipType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/ViewEvent.h"
#include "ui/windows/PanelType.h"
#include "units/animation/AnimationType.h"
#include "units/animation/AnimatorLogicType.h"
#include "units/bots/AIAction.h"
#include "units/bots/AIBehaviourName.h"
#include "units/controllers/PhysicsControllerType.h"
#include "units/controllers/PlayerState.h"
#include "units/controllers/SpeedState.h"
#include "units/controllers/UnitCondition.h"
#include "units/looks/CustomizeType.h"
#include "units/models/ModelPointType.h"
#include "units/models/ModelType.h"
#include "units/navigation/PatrolMode.h"
#include "units/spawning/SpawnPointType.h"
#include "units/spawning/SpawnType.h"
#include "world/flow/GameMode.h"
#include "world/flow/ResultContext.h"
#include "world/input/Axis.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"
#include "world/input/DraggableObjectType.h"
#include "world/rules/GamePhase.h"

namespace Morvik {
namespace {

using engine::EnumTable;

// Gives one table pointer for each type argument, in the order written. That order matters,
// because the text compared at the end of the test is built by walking the tables in turn.
template <class... E>
std::vector<const EnumTable*> Tables() {
  // Expands to one call of EnumOf for each type. The addresses are kept after this function
  // returns, so EnumOf has to return a reference to a table that lives on, not to a temporary.
  return {&engine::EnumOf<E>()...};
}

TEST(Enumerations, NamesAndNumbersAreDistinct) {
  // Collects pairs from all the tables instead of failing at each, so a single comparison can
  // allow the known ones and show any others together.
  std::string shared;
  // The vector is a temporary, but a range-based for keeps its range alive until the loop ends.
  // The names qualified with RUDevuz and KRV belong to those namespaces, while the others are
  // found directly from Morvik.
  for (const EnumTable* table :
       Tables<StaticType, Message, MessageType, DebugSubject, Cheat, RichColor, PlatformType, ReferenceType,
              SettingName, FileType, SaveKey, StatisticParameter, OptionType, OptionsGroupType,
              AssetBundleType, EffectTarget, HitType, Ease, RotateMode, TweenMode, TweenParameter, LoopType,
              Page, PanelType, UIItemType, WindowRequestType, UIInstantiateMode, RUDevuz::ViewEvent,
              RUDevuz::UIAnimationEvent, ObjectState, DeviceLanguage, TipType, PriceBase, ItemShopState,
              ItemShopType, WeaponSlot, ValutaName, RRUType, BonusPlace, RandomBonusType, QuestState,
              QuestSection, DateEvents, MapType, MapTheme, ResultContext, GameMode, GamePhase, ButtonKey,
              ButtonMode, Axis, DraggableObjectType, PhysicsControllerType, SpeedState, PlayerState,
              UnitCondition, CustomizeType, ModelType, ModelPointType, AIBehaviourName, AIAction, PatrolMode,
              AnimatorLogicType, AnimationType, SpawnType, SpawnPointType, ColliderType, DestroyType,
              InteractionAction, AlertSource, AlertType, WeaponClass, ModuleSlot, NetEvent,
              PlayerNetworkState, FriendsActionType, InviteType, RequestADSType, BattleResult,
              CameraAnimation, MiniGameType, AbilityMode, ObjectControllerType, AbilityType, ActionType,
              Corner, SpawnGroup, HintPositioningType, TrapLogicType, UIScreenEffect, BonusType, TasksTypes,
              HintInteractiveState, CamState, PageUnlock, GardenMode, PlantCountMode, SlotState,
              IdleIncomeCollectType, SeedsImageDensity, SeedsImageAnimation, FenceType, HarvestType,
              PlantRarity, PopupType, UnitState, UnitBoxType, UnitAction, OfflineEarningGettingType,
              ObjectGroup, WeaponHeroType, DeathType, SkinGroupHero, SayTextTypeHero, EnemyTypeHero,
              AllyTypeHero, ChestType, KRV::KRVResult>()) {
    // Must be a reference: the check below compares addresses, and a copy of the entry would have
    // an address of its own and fail each time.
    for (const EnumTable::Entry& entry : table->Entries()) {
      // The lookup by name ignores case and has to lead back to this very entry. Two names such as
      // Red and RED would get one answer, and that can be the address of just one of them, so the
      // other would fail. The check doesn't stop the test, so further clashes in this and later
      // tables are reported in the same run.
      EXPECT_EQ(table->Find(entry.name, true), &entry)
          << table->Name() << " has two names that differ only in case: " << entry.name;
      // The result is used without a null check, which holds because the value was read from this
      // same table. For a value with several names the lookup gives the same entry each time, and
      // its name stands for the value.
      std::string_view first = table->Find(entry.value)->name;
      // The entry that the lookup returns matches itself and adds nothing; each further name for
      // the value adds one pair. If A, B and C shared a number and A was found, the text would be
      // "A = B; A = C; ". The view is turned into a string first, as the two can't be joined with
      // + directly.
      if (first != entry.name) shared += std::string(first) + " = " + std::string(entry.name) + "; ";
    }
  }
  // These three pairs are the accepted exceptions to distinct numbers. A new shared number, a
  // renamed entry or a removed pair changes the text and fails here, with the difference showing
  // the names concerned. Moving a type within the list above can also change the order of the
  // pairs, and the separator after the last pair is part of the text.
  EXPECT_EQ(shared, "SlotClick = SetBlood; Instagram = Language; ItemOfferView = ItemRankView; ");
}

}  // namespace
}  // namespace Morvik
