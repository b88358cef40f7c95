#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "engine/scene/Component.h"
#include "projects/skelvane/hints/HintInteractiveState.h"

namespace Morvik {

class IActor;
class InteractiveSimpleBehaviour;
class ReferenceHint;

// A condition beside a hint processor: it names a hint and says whether that fits the actor who stands there.
// Of those that hold, the highest class priority wins, then the highest `priority`, then the later one.
class HintProperty : public engine::Component {
 public:
  using Interactives = std::vector<Ref<InteractiveSimpleBehaviour>>;

  int32_t priority = 0;
  ReferenceGetter refGetter{ReferenceType::Hints, "hints.empty"};

  // The priority of its class.
  virtual int32_t GetPriority() = 0;
  virtual bool Check(IActor* actor) = 0;
  virtual bool IsLastOne() { return false; }
  // False when it names no hint. Otherwise `hint` is the record, or none if there is no such hint.
  bool GetHintRef(ReferenceHint*& hint);

  // Whether the object is in that state for this actor. One of another team is only ever Unavailable.
  static bool Check(IActor* actor, InteractiveSimpleBehaviour* interactable, HintInteractiveState state);
  // Whether the target has a bool field or property of that name with that value.
  static bool ProvisoCheck(engine::Component* target, const std::string& valueName, bool meaning);

  static void Describe(engine::Type& type);

 protected:
  // None when the target has no such member.
  static std::optional<bool> ReadFlag(engine::Component* target, const std::string& valueName);
  // The list isn't empty, and all its objects that still exist are completed.
  static bool AllCompleted(IActor* actor, const Interactives& list);
};

}  // namespace Morvik
