/*
 * Hands out services through getters made by a macro, which all end in Service. That function
 * reads a link kept at the current client for its pair of interface and key, and asks
 * StaticContainer only while the link is empty. A kept link doesn't follow changes in the
 * container: a service that was replaced under its key but still lives is returned as before. With
 * no service registered the link stays empty, and each call searches again.
 */
#pragma once

#include <string>
#include <type_traits>

#include "core/services/StaticContainer.h"
#include "core/services/StaticType.h"
#include "engine/scene/Client.h"
#include "engine/scene/Component.h"

namespace Morvik {

// Base of all components of the framework and its games. It gives them the services by name: UI() is the UI
// service, or none. Each one is looked up once and then kept; when it has been destroyed, the next call looks
// for another. The caller includes the header of the interface.
class BehaviourBase : public engine::Component {
 public:
// Getter, key and interface may have unlike names: InteractiveDispatcher() looks under
// DispatcherInteractive for an IInteractiveDispatcher. The default argument "class Interface" also
// declares the interface in this namespace, so this header needs no include for it; the full class
// is needed only where a getter is called.
#define SERVICE(Getter, key, Interface)   \
  template <class T = class Interface>    \
  static T* Getter() {                    \
    return Service<T, StaticType::key>(); \
  }
  SERVICE(TweenEngine, TweenEngine, ITweenAnimation)
  SERVICE(CaseGenerator, CaseGenerator, ICaseGenerator)
  SERVICE(SummaryInfo, SummaryInfo, ISummaryInfo)
  SERVICE(TaskDispatcher, TaskDispatcher, ITaskDispatcher)
  SERVICE(InteractiveDispatcher, DispatcherInteractive, IInteractiveDispatcher)
  SERVICE(DragAndDrop, DragAndDropController, IDragAndDropController)
  SERVICE(GameInformer, GameInformer, IGameInformer)
  SERVICE(AdsManager, AdsManager, IADS)
  SERVICE(EventsQueue, EventsQueue, IEventsQueue)
  SERVICE(AIDispacther, AIDispatcher, IAIDispacther)
  SERVICE(DevelopmentInfo, DevelopmentInfo, IDevelopmentInfo)
  SERVICE(ReferencesContainer, ReferencesContainer, IReferencesContainer)
  SERVICE(Profile, ProfileCommon, IProfileCommon)
  SERVICE(Files, Files, IFiles)
  SERVICE(RankSystem, RankSystem, IRankSystem)
  SERVICE(QuestDispatcher, QuestDispatcher, IQuestDispatcher)
  SERVICE(ItemsDispatcher, ItemsDispatcher, IItemsDispatcher)
  SERVICE(ActionDispatcher, ActionDispatcher, IActionDispatcher)
  SERVICE(GameManager, GameManager, IGameManager)
  SERVICE(CollidersContainer, CollidersContainer, ICollidersContainer)
  SERVICE(CrashableContainer, CrashableContainer, ICrashableContainer)
  SERVICE(RespawnController, RespawnController, IRespawnController)
  SERVICE(MainCamera, MainCamera, IMainCamera)
  SERVICE(ScenesManager, ScenesManager, IScenesManager)
  SERVICE(Sounds, Sounds, ISounds)
  SERVICE(Pool, Pool, IPool)
  SERVICE(Navigation, Navigation, INavigation)
  SERVICE(ResourcesLoader, ResourcesLoader, IResourcesLoader)
  SERVICE(EventsDispatcher, EventsDispatcher, IEventsDispatcher)
  SERVICE(ObjectsContainer, ObjectsContainer, IObjectsContainer)
  SERVICE(SpecialDispatcher, SpecialDispatcher, ISpecialDispatcher)
  SERVICE(VibrationSystem, VibrationSystem, IVibrationSystem)
  // The profile again.
  template <class T = class IPayer, class P = class IProfileCommon>
  static T* Payer() {
    // The pointer converts implicitly, so P has to derive from T. Both are template parameters
    // because the two classes are only declared here; a caller needs the header of the profile's
    // interface.
    return Profile<P>();
  }
  SERVICE(Analytics, Analytics, IAnalytics)
  SERVICE(UI, UI, IUI)
  SERVICE(Statistics, Statistics, IStatistics)
  SERVICE(ColliderInfoContainer, CollidersContainer, IColliderInfoContainer)
  SERVICE(AnimationController, AnimationController, IAnimationController)
  SERVICE(Coroutines, Coroutines, ICoroutines)
  SERVICE(Effects, Effects, IEffects)
  SERVICE(MusicController, Music, IMusic)
  // In place of the registered one; with none it is looked up again.
  template <class T = class IMusic>
  static void SetMusicController(std::type_identity_t<T>* music) {
    // type_identity_t keeps T from being deduced from the argument, so a pointer to a derived
    // class still lands in the slot for IMusic, which MusicController() reads. The container isn't
    // told: whoever asks it for the Music key gets the registered service.
    Kept<T, StaticType::Music>() = music;
  }
  SERVICE(InputController, Input, IInput)
  SERVICE(Localizator, Localization, ILocalization)
  SERVICE(ImpactFactory, ImpactFactory, IImpactFactory)
  SERVICE(ActionsFactory, ActionsFactory, IActionsFactory)
  SERVICE(UpdateSystem, UpdateSystem, IUpdateSystem)
  SERVICE(Connector, Connector, IConnector)
  SERVICE(Server, Server, IServer)
  SERVICE(SpawnObjectsContainer, SpawnObjectsContainer, ISpawnObjectsContainer)
  SERVICE(ICagesDispatcher, CagesDispatcher, ICagesDispatcher)
  SERVICE(AlertsDispatcher, DispatcherAlerts, IAlertsDispatcher)
  SERVICE(Auth, AuthSystem, IAuth)
  SERVICE(HPSystemDispatcher, DispatcherHPSystem, IHPSystemDispatcher)
  SERVICE(ColorScheme, ColorSchemeSystem, IColorScheme)
  SERVICE(Notifications, NotificationsEngine, INotifications)
  SERVICE(Tutorial, Tutorial, ITutorial)
  SERVICE(HintDispatcher, HintDispatcher, IHintDispatcher)
  SERVICE(RestorableContainer, RestorableContainer, IRestorableContainer)

#undef SERVICE

  // A new random identifier: 36 characters such as "f47ac10b-58cc-4372-a567-0e02b2c3d479".
  static std::string GetUniqueID();

 private:
  // A separate type for each pair of interface and key, since the client finds its data by type.
  // CollidersContainer() and ColliderInfoContainer() share a key, yet each keeps its own link.
  template <class T, StaticType key>
  struct Slot {
    Link<T> service;
  };
  template <class T, StaticType key>
  static Link<T>& Kept() {
    return engine::Client::Current().Of<Slot<T, key>>().service;
  }
  template <class T, StaticType key>
  static T* Service() {
    static_assert(sizeof(T) > 0, "include the header of this interface");
    // A reference, so that the assignment below fills the slot for later calls.
    Link<T>& kept = Kept<T, key>();
    if (T* service = kept) [[likely]]
      return service;
    kept = StaticContainer::Get<T>(key);
    return kept;
  }
};

}  // namespace Morvik
