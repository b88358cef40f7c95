#pragma once

#include "projects/skelvane/hints/conditions/HintProperty.h"

namespace Morvik {

// While the actor can use an object.
class HintWithInteractive : public HintProperty {
 public:
  Ref<InteractiveSimpleBehaviour> interactable;

  int32_t GetPriority() override { return 3; }
  bool Check(IActor* actor) override;

  static void Describe(engine::Type& type);
};

// For those whose side can't use the object at all.
class HintOfOtherTeam : public HintWithInteractive {
 public:
  int32_t team = -1;  // theirs, or -1 for both

  bool Check(IActor* actor) override;

  static void Describe(engine::Type& type);
};

// While the actor can use it, on one map only.
class HintWithInteractiveByScene : public HintWithInteractive {
 public:
  std::string scene;  // the id of the map

  int32_t GetPriority() override { return 4; }
  bool Check(IActor* actor) override;

  static void Describe(engine::Type& type);
};

// While he uses an object.
class HintWithInteractiveOngoing : public HintProperty {
 public:
  Ref<InteractiveSimpleBehaviour> interactable;

  int32_t GetPriority() override { return 3; }
  bool Check(IActor* actor) override;

  static void Describe(engine::Type& type);
};

// While he can use one of several objects.
class HintAnyInteractives : public HintProperty {
 public:
  Interactives Interactables;

  int32_t GetPriority() override { return 3; }
  bool Check(IActor* actor) override;

  static void Describe(engine::Type& type);
};

// While he can use all of them.
class HintWithInteractives : public HintProperty {
 public:
  Interactives interactables;

  int32_t GetPriority() override { return 5; }
  bool Check(IActor* actor) override;

  static void Describe(engine::Type& type);
};

// While all of them are unfinished, and he can use none.
class HintWithInteractivesInactive : public HintProperty {
 public:
  Interactives interactables;

  int32_t GetPriority() override { return 2; }
  bool Check(IActor* actor) override;

  static void Describe(engine::Type& type);
};

// Once all of them are completed.
class HintCompleteInteractives : public HintProperty {
 public:
  Interactives Interactables;

  int32_t GetPriority() override { return 6; }
  bool Check(IActor* actor) override { return AllCompleted(actor, Interactables); }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
