#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "combat/crashing/ICrashable.h"
#include "combat/health/ICollider.h"
#include "core/messages/Sender.h"
#include "core/services/BehaviourBase.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Collider;
class Renderer;
}  // namespace engine

namespace Morvik {

class Clamper;
class IDestructible;
class IEffectSettings;
class IFractured;
class IShatter;
class ISoundSettings;
class ISubscriber;
class ITeam;
class Settings;
class SettingsContainer;
class SoundGetter;

// Scenery with hit points. When they run out, debris takes its place, and its subscribers hear Destroy
// [DestroyType].
class CrashableObject : public BehaviourBase,
                        public Sender,
                        public virtual ICrashable,
                        public virtual ICollider {
 public:
  int32_t id = -1;                                    // with -1 it is in no registry, so no weapon finds it
  std::vector<Ref<engine::SceneObject>> crashModels;  // the debris: below it, and switched off
  Ref<SettingsContainer> settings;                    // has its HP
  float disableCrashModelDelay = 0;                   // seconds until the debris goes; 0: it stays
  std::vector<Ref<engine::SceneObject>> disableGameObjects;  // the intact parts; left empty, its whole object
  Ref<SoundGetter> soundOnCrash;                             // unless its object has sound settings

  CrashableObject();

  int32_t Id() override { return id; }
  void SetId(int32_t value) override { id = value; }
  std::string Name() override;
  float HP() override;
  engine::SceneObject* GameObject() override { return object; }
  bool IsCrashed() const { return crashed_; }
  bool GetDamage(int32_t performerId, float damage, const engine::Vector3& point) override;
  void Death() override;
  void Restore() override;

  std::string Description() override { return Name(); }
  void SetDescription(const std::string& description) override;
  void AddSubscriber(ISubscriber* subscriber) override;
  ITeam* TeamController() override { return nullptr; }
  void Process(int32_t performerId, engine::Collider* collider, Settings* parameters,
               const engine::Vector3& point, int32_t team) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  // Where a piece of debris was before it flew.
  struct Place {
    Link<engine::Transform> piece;
    engine::Vector3 position;
    engine::Quaternion rotation;
  };

  // Without the empty slots, each of which is an error in the log.
  std::vector<engine::SceneObject*> Debris();
  void ShowIntactParts(bool show);
  void PlayCrashEffects();
  Routine HideDebrisLater();

  Ref<Clamper> hp_;
  bool crashed_ = false;
  Link<engine::Renderer> renderer_;
  Link<IDestructible> destructible_;
  Link<IShatter> shatter_;
  Link<IFractured> fractured_;
  Link<ISoundSettings> soundSettings_;
  std::vector<Link<IEffectSettings>> effects_;
  std::vector<Place> places_;
};

}  // namespace Morvik
