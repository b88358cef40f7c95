/*
 * Looks services up in StaticContainer at each call and casts what it finds to the wanted
 * interface. Nothing is kept between calls, so a service that was registered, replaced or removed
 * meanwhile shows at once, at the price of a search each time. The result is none both for an
 * unused key and for a service that is no T, so callers have to check it. The search uses the
 * container's plain Get, which doesn't count lookups, and it doesn't ask IsEmpty, unlike the
 * helpers of ExtensionsBase that send messages.
 */
#pragma once

#include "core/services/StaticContainer.h"
#include "core/services/StaticType.h"

namespace Morvik {

// The services that a game may well lack, for code that all games share. Each is none then, without a word:
// the getters of BehaviourBase report it as an error when a missing one is asked for again. The caller
// includes the header of the interface, or names a class of its own: Connector<ConnectorPUN2>().
class OptionalServices {
 public:
  // For a key that is only known at run time.
  template <class T = IStatic>
  static T* ByKey(StaticType key) {
    // T can be left out to get the bare IStatic. With a T the cast decides: a service of another
    // class under this key looks the same to the caller as a missing one.
    return As<T>(StaticContainer::Get(key));
  }

// The key is pasted behind StaticType::, so it has to be the bare name of an enumerator.
// BehaviourBase.h uses the same macro name with another body; both headers undefine it at their
// end, so one file can include the two in either order.
#define SERVICE(Getter, key, Interface)                  \
  template <class T = class Interface>                   \
  static T* Getter() {                                   \
    return As<T>(StaticContainer::Get(StaticType::key)); \
  }
  // The order is getter, key, interface, and the first two may differ: ShooterProfile() reads the
  // key Profile, while Profile() reads ProfileCommon. A mix-up of keys still compiles and shows
  // only as none at run time, when the cast fails.
  SERVICE(AdsManager, AdsManager, IADS)
  SERVICE(AIDispacther, AIDispatcher, IAIDispacther)
  SERVICE(AlertsDispatcher, DispatcherAlerts, IAlertsDispatcher)
  SERVICE(Analytics, Analytics, IAnalytics)
  SERVICE(AnimationController, AnimationController, IAnimationController)
  SERVICE(AssetBundlesLoader, AssetBundlesLoader, IAssetBundlesLoader)
  SERVICE(AutoAimerContainer, AutoAimerContainer, IAimer)
  SERVICE(BattleRankSystem, BattleRankSystem, IBattleRankSystem)
  SERVICE(CameraSwitcher, CameraSwitcher, ICameraSwitcher)
  SERVICE(CaseGenerator, CaseGenerator, ICaseGenerator)
  SERVICE(CollidersContainer, CollidersContainer, ICollidersContainer)
  SERVICE(Connector, Connector, IConnector)
  SERVICE(Coroutines, Coroutines, ICoroutines)
  SERVICE(CrashableContainer, CrashableContainer, ICrashableContainer)
  SERVICE(CursorController, CursorController, ICursorController)
  SERVICE(DevelopmentInfo, DevelopmentInfo, IDevelopmentInfo)
  SERVICE(Effects, Effects, IEffects)
  SERVICE(Entities, Entities, IEntitiesContainer)
  SERVICE(EventsQueue, EventsQueue, IEventsQueue)
  SERVICE(Exploder, Exploder, IExploder)
  SERVICE(ExplosionSystem, ExplosionSystem, IExplosionSystem)
  SERVICE(GameInformer, GameInformer, IGameInformer)
  SERVICE(GameManager, GameManager, IGameManager)
  SERVICE(GameRules, GameRules, IGameRules)
  SERVICE(GameStateHandler, GameStateHandler, IGameStateHandler)
  SERVICE(Hideouts, Hideouts, IHideouts)
  SERVICE(HitPointsContainer, HitPointsContainer, IHitPointsContainer)
  SERVICE(HPSystemDispatcher, DispatcherHPSystem, IHPSystemDispatcher)
  SERVICE(ImpactFactory, ImpactFactory, IImpactFactory)
  SERVICE(InputController, Input, IInput)
  SERVICE(InteractiveContainer, InteractiveContainer, IInteractiveContainer)
  SERVICE(InteractiveDispatcher, DispatcherInteractive, IInteractiveDispatcher)
  SERVICE(JsonParcer, JsonParcer, IJsonParcer)
  SERVICE(MainCamera, MainCamera, IMainCamera)
  SERVICE(Master, Master, IMaster)
  SERVICE(NetEventsDispatcher, NetEventsDispatcher, INetEventsDispatcher)
  SERVICE(Notifications, NotificationsEngine, INotifications)
  SERVICE(Options, Options, IOptions)
  SERVICE(PickUpStorage, PickUpStorage, IPickUpStorage)
  SERVICE(PlayerData, PlayerData, IPlayerData)
  SERVICE(Profile, ProfileCommon, IProfileCommon)
  SERVICE(QuestDispatcher, QuestDispatcher, IQuestDispatcher)
  SERVICE(RankSystem, RankSystem, IRankSystem)
  SERVICE(RespawnController, RespawnController, IRespawnController)
  SERVICE(ScenesManager, ScenesManager, IScenesManager)
  SERVICE(Server, Server, IServer)
  SERVICE(ShooterProfile, Profile, IProfile)
  SERVICE(Sounds, Sounds, ISounds)
  SERVICE(SpecialDispatcher, SpecialDispatcher, ISpecialDispatcher)
  SERVICE(StackController, StackController, IStackController)
  SERVICE(Statistics, Statistics, IStatistics)
  SERVICE(SummaryInfo, SummaryInfo, ISummaryInfo)
  SERVICE(TaskDispatcher, TaskDispatcher, ITaskDispatcher)
  SERVICE(TeamManager, TeamManager, ITeamManager)
  SERVICE(Tutorial, Tutorial, ITutorial)
  SERVICE(TweenEngine, TweenEngine, ITweenAnimation)
  SERVICE(UI, UI, IUI)
  SERVICE(UpdateSystem, UpdateSystem, IUpdateSystem)
  SERVICE(VibrationSystem, VibrationSystem, IVibrationSystem)
  SERVICE(Ways, Ways, IWays)
  SERVICE(WeaponsLoader, WeaponsLoader, IWeaponsLoader)
#undef SERVICE
};

}  // namespace Morvik
