#pragma once

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"

namespace Morvik {

// The services that a game may well lack, for code that all games share. Each is none then, without a word:
// the getters of BehaviourBase report it as an error when a missing one is asked for again.
class OptionalServices {
 public:
#define SERVICE(Getter, key, Interface)                                                    \
  template <class T = class Interface>                                                     \
  static T* Getter() {                                                                     \
    return ExtensionsBase::Exists(StaticType::key) ? BehaviourBase::Getter<T>() : nullptr; \
  }
  SERVICE(AdsManager, AdsManager, IADS)
  SERVICE(AlertsDispatcher, DispatcherAlerts, IAlertsDispatcher)
  SERVICE(Analytics, Analytics, IAnalytics)
  SERVICE(AnimationController, AnimationController, IAnimationController)
  SERVICE(CaseGenerator, CaseGenerator, ICaseGenerator)
  SERVICE(Connector, Connector, IConnector)
  SERVICE(GameManager, GameManager, IGameManager)
  SERVICE(HPSystemDispatcher, DispatcherHPSystem, IHPSystemDispatcher)
  SERVICE(InteractiveDispatcher, DispatcherInteractive, IInteractiveDispatcher)
  SERVICE(QuestDispatcher, QuestDispatcher, IQuestDispatcher)
  SERVICE(RankSystem, RankSystem, IRankSystem)
  SERVICE(Server, Server, IServer)
  SERVICE(SpecialDispatcher, SpecialDispatcher, ISpecialDispatcher)
  SERVICE(TaskDispatcher, TaskDispatcher, ITaskDispatcher)
  SERVICE(Tutorial, Tutorial, ITutorial)
#undef SERVICE
};

}  // namespace Morvik
