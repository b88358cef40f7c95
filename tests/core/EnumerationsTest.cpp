/*
 * Guards the name tables of the program's enumerations against clashes. Tables collects the table
 * of each listed enumeration, and a single test walks through their entries. It looks each entry
 * up again by name and by number: a name must lead back to its own entry, while a number may lead
 * to another one only for the few pairs written out at the end. An enumeration is covered only if
 * it stands in the list, so a new one needs its header included here and its name added there.
 */
#include <gtest/gtest.h>

#include "combat/AlertSource.h"
#include "combat/AlertType.h"
#include "combat/ColliderType.h"
#include "combat/DestroyType.h"
#include "combat/InteractionAction.h"
#include "combat/ModuleSlot.h"
#include "combat/WeaponClass.h"
#include "core/Cheat.h"
#include "core/DebugSubject.h"
#include "core/Message.h"
#include "core/MessageType.h"
#include "core/PlatformType.h"
#include "core/RichColor.h"
#include "core/StaticType.h"
#include "data/AssetBundleType.h"
#include "data/FileType.h"
#include "data/OptionType.h"
#include "data/OptionsGroupType.h"
#include "data/ReferenceType.h"
#include "data/SaveKey.h"
#include "data/SettingName.h"
#include "data/StatisticParameter.h"
#include "economy/BonusPlace.h"
#include "economy/DateEvents.h"
#include "economy/ItemShopState.h"
#include "economy/ItemShopType.h"
#include "economy/PriceBase.h"
#include "economy/QuestSection.h"
#include "economy/QuestState.h"
#include "economy/RRUType.h"
#include "economy/RandomBonusType.h"
#include "economy/ValutaName.h"
#include "economy/WeaponSlot.h"
#include "media/Ease.h"
#include "media/EffectTarget.h"
#include "media/HitType.h"
#include "media/LoopType.h"
#include "media/RotateMode.h"
#include "media/TweenMode.h"
#include "media/TweenParameter.h"
#include "online/FriendsActionType.h"
#include "online/InviteType.h"
#include "online/NetEvent.h"
#include "online/PlayerNetworkState.h"
#include "projects/crowd/ObjectGroup.h"
#include "projects/farm/FenceType.h"
#include "projects/farm/GardenMode.h"
#include "projects/farm/HarvestType.h"
#include "projects/farm/IdleIncomeCollectType.h"
#include "projects/farm/PlantCountMode.h"
#include "projects/farm/PlantRarity.h"
#include "projects/farm/PopupType.h"
#include "projects/farm/SeedsImageAnimation.h"
#include "projects/farm/SeedsImageDensity.h"
#include "projects/farm/SlotState.h"
#include "projects/hero/AllyTypeHero.h"
#include "projects/hero/ChestType.h"
#include "projects/hero/DeathType.h"
#include "projects/hero/EnemyTypeHero.h"
#include "projects/hero/SayTextTypeHero.h"
#include "projects/hero/SkinGroupHero.h"
#include "projects/hero/WeaponHeroType.h"
#include "projects/merge/OfflineEarningGettingType.h"
#include "projects/merge/UnitAction.h"
#include "projects/merge/UnitBoxType.h"
#include "projects/merge/UnitState.h"
#include "projects/minor/KRVResult.h"
#include "projects/skelvane/AbilityMode.h"
#include "projects/skelvane/AbilityType.h"
#include "projects/skelvane/ActionType.h"
#include "projects/skelvane/CameraAnimation.h"
#include "projects/skelvane/Corner.h"
#include "projects/skelvane/HintInteractiveState.h"
#include "projects/skelvane/HintPositioningType.h"
#include "projects/skelvane/MiniGameType.h"
#include "projects/skelvane/ObjectControllerType.h"
#include "projects/skelvane/SpawnGroup.h"
#include "projects/skelvane/TrapLogicType.h"
#include "projects/skelvane/UIScreenEffect.h"
#include "projects/traffic/BonusType.h"
#include "projects/traffic/CamState.h"
#include "projects/traffic/PageUnlock.h"
#include "projects/traffic/TasksTypes.h"
#include "services/RequestADSType.h"
#include "ui/common/BattleResult.h"
#include "ui/framework/DeviceLanguage.h"
#include "ui/framework/ObjectState.h"
#include "ui/framework/Page.h"
#include "ui/framework/PanelType.h"
#include "ui/framework/TipType.h"
#include "ui/framework/UIAnimationEvent.h"
#include "ui/framework/UIInstantiateMode.h"
#include "ui/framework/UIItemType.h"
#include "ui/framework/ViewEvent.h"
#include "ui/framework/WindowRequestType.h"
#include "units/AIAction.h"
#include "units/AIBehaviourName.h"
#include "units/AnimationType.h"
#include "units/AnimatorLogicType.h"
#include "units/CustomizeType.h"
#include "units/ModelPointType.h"
#include "units/ModelType.h"
#include "units/PatrolMode.h"
#include "units/PlayerState.h"
#include "units/SpawnPointType.h"
#include "units/SpawnType.h"
#include "units/UnitCondition.h"
#include "world/Axis.h"
#include "world/ButtonKey.h"
#include "world/ButtonMode.h"
#include "world/DraggableObjectType.h"
#include "world/GameMode.h"
#include "world/GamePhase.h"
#include "world/MapTheme.h"
#include "world/MapType.h"
#include "world/PhysicsControllerType.h"
#include "world/ResultContext.h"
#include "world/SpeedState.h"

namespace Morvik {
namespace {

using engine::EnumTable;

// Turns a list of types into a list of tables that can be looped over, which a plain loop can't do
// with types. The types are given explicitly, as there are no arguments to deduce them from.
template <class... E>
std::vector<const EnumTable*> Tables() {
  // The expansion calls EnumOf once for each type, in the order given. Only addresses are kept, so
  // the tables must outlive this call, which is why EnumOf has to return a reference to a lasting
  // object.
  return {&engine::EnumOf<E>()...};
}

TEST(Enumerations, NamesAndNumbersAreDistinct) {
  // Gathers the shared numbers of all the tables, so that one comparison at the end shows every
  // pair at once instead of stopping at the first.
  std::string shared;
  // The order of this list matters for the text compared at the end, since pairs are added table
  // by table. Moving a type that has a shared number may change the expected string.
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
    // Bound by reference, because the check below compares the address of the entry itself; a copy
    // would never be equal.
    for (const EnumTable::Entry& entry : table->Entries()) {
      // The lookup ignores case and can return only one entry. If a table held both Fire and FIRE,
      // looking up either name would yield the same entry, and the other would fail here. The same
      // goes for a name entered twice. Being an EXPECT, it lets the loop go on and report further
      // clashes.
      EXPECT_EQ(table->Find(entry.name, true), &entry)
          << table->Name() << " has two names that differ only in case: " << entry.name;
      // The number comes from this very table, so the lookup must find an entry and its result is
      // used unchecked. Where several names share a number, it yields the same one for each of
      // them.
      std::string_view first = table->Find(entry.value)->name;
      // Only the names that the number does not lead back to are noted, each after the one it does
      // lead to. With A and B both at 5 and A being found, A adds nothing and B adds "A = B; ".
      // Both parts are made strings first, as a string_view can't be joined to a string with + in
      // the language versions before C++26.
      if (first != entry.name) shared += std::string(first) + " = " + std::string(entry.name) + "; ";
    }
  }
  // These three pairs are the accepted ones. Any other shared number lengthens the text and fails
  // the test, and so does the loss of one of these. A pair that is added on purpose goes in at the
  // place its table and entry have in the loop, with the closing "; " kept.
  EXPECT_EQ(shared, "SlotClick = SetBlood; Instagram = Language; ItemOfferView = ItemRankView; ");
}

}  // namespace
}  // namespace Morvik
