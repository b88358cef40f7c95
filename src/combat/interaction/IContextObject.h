#pragma once

#include <cstdint>
#include <string>

#include "combat/interaction/ActorEvents.h"
#include "combat/interaction/IContextObjectBase.h"
#include "core/messages/IDestroyObject.h"
#include "core/messages/IUpdateObject.h"

namespace Morvik {

// An object as its context button sees it.
class IContextObject : public virtual IContextObjectBase,
                       public virtual IDestroyObject,
                       public virtual IUpdateObject {
 public:
  // What OnUpdate has told last.
  virtual float Progress() = 0;
  virtual std::string TutorialObjectId() = 0;
  virtual engine::Event<bool>& OnInteractable() = 0;
  virtual engine::Event<const std::string&>& OnSetAsTutorial() = 0;
  // The moment for a tap begins, for so many seconds, or ends; and whether a tap was in time.
  virtual engine::Event<IActor*, bool, float>& OnProcessorMiniGameInterval() = 0;
  virtual engine::Event<IActor*, bool>& OnProcessorMiniGameInteract() = 0;
  virtual engine::Event<float>& OnChanceChange() = 0;
  virtual OnInteractiveActorEvent& OnStartInteract() = 0;
  virtual OnInteractiveActorEvent& OnStopInteract() = 0;
  // The last actor has stopped.
  virtual engine::Event<>& OnCompleteStop() = 0;
  // The button was pressed.
  virtual void OnClick() = 0;
  virtual int32_t ActorsCount() = 0;
  // 0 or less: any number.
  virtual int32_t ActorsCountMax() = 0;
  virtual bool Loud() = 0;
  // Paths of sprites.
  virtual std::string Icon() = 0;
  virtual std::string IconBG() = 0;
  virtual std::string IconBorder() = 0;
  virtual bool HideOnStart() = 0;
  virtual std::string Name() = 0;
  virtual int32_t Counter() = 0;
  virtual std::string TextKey() = 0;
};

}  // namespace Morvik
