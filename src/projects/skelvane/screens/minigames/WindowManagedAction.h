#pragma once

#include <vector>

#include "combat/interaction/ActionType.h"
#include "data/stats/SettingName.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "ui/views/UTView.h"

namespace Morvik {

class IActor;
class IInteractive;
class IManagedAction;
class IManagedActionObject;
class IUnitController;
class ReferenceAbility;
class SoundGetter;

// Base of the mini-games that play a thing on the map. It binds the window to the thing for one use, reports
// the player's successes and failures to it, and closes when the use ends. Hiding doesn't unbind; Clear does.
class WindowManagedAction : public MiniGameWindow {
 public:
  ActionType action = ActionType::None;  // whose simulation by bots it hears

  void Reaction(Message message, const Params& parameters) override;
  // Ends the actor's use of the thing, and closes.
  void ForceStop();
  int32_t Successes() const { return successes; }

  static void Describe(engine::Type& type);

 protected:
  // Takes the IManagedAction, the IActor, the IInteractive, the IManagedActionObject and the IUnitController.
  void AfterShow(const Params& parameters) override;

  virtual void OnComplete(const std::vector<Ref<IActor>>& /*actors*/) {}
  virtual void OnObjectStop(IManagedActionObject* obj, IActor* actor);
  virtual void OnProgress(IManagedActionObject* /*obj*/, float /*value*/) {}
  virtual void OnTimeOut(IManagedActionObject* /*obj*/, IActor* /*actor*/) { CloseWindow(); }
  virtual void Success();
  virtual void Failure();
  // A bot has played one step of this action, perhaps while the window is hidden.
  virtual void Simulate(const Params& /*parameters*/) {}
  virtual void Interruption();
  virtual void CloseWindow() { Show(false); }
  virtual void Clear();
  virtual void UpdateUI() {}

  // Closes the panel. After any success the window stays until the result has played its Close too.
  void CloseWithResult(UTView* panel, UTView* result);
  float AbilityValue(SettingName name);

  Link<IActor> actor;
  Link<IUnitController> unit;
  Link<IInteractive> interactive;
  Link<IManagedAction> managedAction;
  Link<IManagedActionObject> managedObject;
  Link<ReferenceAbility> ability;  // none when the unit lacks it
  Items items;
  int32_t successes = 0;
  bool stopped = false;  // the game is over, and neither input nor the end of the use counts

 private:
  void Bind(IManagedActionObject* obj);
  void FindAbility();
  void PlayAtObject(SoundGetter* sound);
};

}  // namespace Morvik
