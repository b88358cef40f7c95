#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/profile/IProfileCommon.h"
#include "data/profile/RecordsOrigin.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Type.h"
#include "engine/scene/Routine.h"

namespace Morvik {

class DataBools;
class DataLongs;
class DataResources;
class DataStrings;

// Owns the player's records: loads them at the start, saves what has changed, and pays prices. A game's
// profile adds its collections, each with its key in the backend's copy:
//
//   Ref<DataPlants> plants = Own<DataPlants>("plants");
class ProfileBase : public StaticBehaviour, public virtual IProfileCommon {
 public:
  // The resource that keeps the time of the first start.
  ReferenceGetter registrationDate;
  float autoSaveInterval = 10;  // seconds
  // ProfileLoaded is left to the backend.
  bool waitForServer = false;
  // Collections that GetJSONValues leaves out.
  std::vector<std::string> ignoreKeys = {"actions",     "timeWarps", "roulettes", "features", "randomBonuses",
                                         "timeBonuses", "tops",      "longs",     "bools"};
  // The records of ControlData.
  std::vector<ReferenceGetter> controlRefs;
  float preLoadingInterval = 0;  // seconds

  Ref<DataResources> resources;
  Ref<DataStrings> strings;
  Ref<DataBools> bools;
  Ref<DataLongs> longs;

  ProfileBase();
  Morvik::StaticType StaticType() override { return StaticType::ProfileCommon; }
  void Reaction(Message message, const Params& parameters) override;

  // Those with a file, in the order in which they load and are saved; Collections takes that once.
  virtual std::vector<Ref<DataCollection>> GetCollections();
  virtual const std::vector<Ref<DataCollection>>& Collections();
  DataCollection* DoGetDatas(ReferenceType type) override;
  // 0 for a record that isn't there.
  int64_t GetDependence(ReferenceType type, const std::string& referenceId) override;
  // 0 until the first start is stamped.
  double LifeTime() override;

  // Loads all files at once; the start spreads that over frames.
  virtual void Load();
  // From what stands under the empty key.
  virtual void Load(DataCollection* collection, Dictionary* dictionary);
  bool AllowSave() override { return allowSave_; }
  void SetAllowSave(bool allow) override;
  // The next autosave will write.
  void Save() { changed_ = true; }
  void OnChanged() { changed_ = true; }
  bool IsChanged() const { return changed_; }
  // Writes the changed collections now, all or none; never one whose file hasn't been read yet.
  virtual void SaveImmediate();
  // At the end of this frame, when what changes together has changed; in a match, after it. Prices and
  // rewards call it, and so does whoever shows the player other earnings: a kill must not take them back.
  void SaveSoon();
  // The same for the profile of the running game, if it has one.
  static void SaveCurrentSoon();
  // The last save has failed, so the records are newer than their files. The next autosave tries again.
  bool HasSaveFailed() const { return hasSaveFailed_; }
  // A change of it is kept with the next save, and so are the calls to the backend that wait.
  RecordsOrigin& Origin();

  // The backend's copy.
  bool ServerLoginRequired() override { return waitForServer; }
  Dictionary* Serialize() override;
  void Deserealize(Dictionary* dictionary) override;
  std::string GetJSON() override;
  engine::Map<std::string, std::string> GetJSONValues() override;
  Dictionary* ControlData() override { return GetControlData(); }
  virtual Dictionary* GetControlData();

  static void Describe(engine::Type& type);

 protected:
  // A new collection of this profile. Of two with the same type the later one is served.
  template <class T>
  T* Own(std::string key) {
    T* collection = New<T>();
    owned_.push_back({std::move(key), collection});
    return collection;
  }

  virtual Routine LoadingRoutine();
  // Announces the player's data, once a run however often it is called, and stamps the first start.
  virtual void Loaded();
  // Listens to the changes of all collections.
  virtual void Subscribe();
  // The same for one; further calls change nothing.
  void Watch(DataCollection* collection);

  void WhenStarted() override;
  void WhenSaving() override;
  void WhenDestroyed() override;

 private:
  struct Owned {
    std::string key;
    Ref<DataCollection> collection;
  };

  Routine Waiter();
  Routine AutoSave();
  void LoadCollection(DataCollection* collection);
  bool WriteChanged();
  Routine SaveAtFrameEnd();
  void OnCallMade();
  Routine SaveAndSendCalls();
  void Check(engine::Faults& faults);

  std::vector<Owned> owned_;
  std::vector<Ref<DataCollection>> collections_;
  Ref<Dictionary> controlData_;
  std::optional<RecordsOrigin> origin_;
  std::string savedCalls_;
  double lastSave_ = 0;     // real time
  int32_t quickSaves_ = 0;  // each soon after the one before
  Routine saving_, sendingCalls_;
  bool hasSaveFailed_ = false;
  bool allowSave_ = true;
  bool changed_ = false;
  bool isAnnounced_ = false;
};

}  // namespace Morvik
