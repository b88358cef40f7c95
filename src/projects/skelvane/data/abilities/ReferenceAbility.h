#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/data/abilities/AbilityType.h"
#include "projects/skelvane/data/abilities/ReferenceAbilityGrade.h"
#include "screens/pieces/IStatSentences.h"
#include "units/models/items/ITeamItem.h"
#include "units/spawning/SpawnType.h"

namespace Morvik {

class DataAbilityBase;

// An ability or an item of the hunt.
class ReferenceAbility : public Reference, public virtual ITeamItem, public virtual IStatSentences {
 public:
  std::string logic = "speed";    // the id of the time bonus that runs it
  std::vector<std::string> tags;  // see the flags below
  int32_t effectId = -1;          // its visual effect; -1 for none
  int32_t animationType = 0;      // played when it is used
  // Never null; without a sound it is empty.
  Ref<SoundGetter> soundOnStart = New<SoundGetter>();
  std::vector<Ref<SoundGetter>> sounds;       // further sounds, which its logic plays by index
  std::vector<SettingName> settingsForLoc;    // the stats that fill the gaps of its description, in order
  std::vector<SettingName> settingsForTeam0;  // stats that only survivors are shown
  std::vector<SettingName> hiddenSettings;    // stats that nobody is shown
  // By level. A record without any gets four, each with a copy of `settings`, when one is first asked for.
  Ref<ReferenceAbilityGrades> grades = New<ReferenceAbilityGrades>();
  int64_t team = -1;  // 0 survivors, 1 the hunter; -1 and 2 stand for both
  Morvik::AbilityType abilityType = Morvik::AbilityType::Ability;
  Morvik::SpawnType spawnType = Morvik::SpawnType::None;     // the kind of spawner that hands the item out
  float useTime = 3;                                         // seconds that it takes to pick the item up
  int32_t useType = 0;                                       // the animation of picking it up
  bool singleInInventory = false;                            // a unit carries at most one
  Ref<Morvik::Settings> settings = New<Morvik::Settings>();  // the stats of generated grades

  // Flags, one for each tag.
  bool HasTag(std::string_view tag) const { return std::ranges::find(tags, tag) != tags.end(); }
  bool IsPassive() const { return HasTag("Passive"); }
  bool IsChanneling() const { return HasTag("Channeling"); }
  bool IsDefect() const { return HasTag("Defect"); }
  bool IsAura() const { return IsFoesAura() || IsAllyAura(); }
  bool IsRaycastAura() const { return HasTag("RaycastAura"); }
  bool IsAllyAura() const { return HasTag("AllyAura"); }
  bool IsFoesAura() const { return HasTag("FoesAura"); }
  bool IsMiniGame() const { return HasTag("MiniGame"); }
  bool IsSpeedUp() const { return HasTag("SpeedUp"); }
  bool IsSpeedUpOverride() const { return HasTag("SpeedUpOverride"); }
  bool HasCounter() const { return HasTag("HasCounter"); }
  bool IsToggle() const { return HasTag("Toggle"); }
  bool SuccessCounter() const { return HasTag("SuccessCounter"); }
  bool PlayBaseSound() const { return HasTag("PlayBaseSound"); }
  bool UseOnPickup() const { return HasTag("UseOnPickup"); }

  int64_t Team() override { return team; }
  bool HasOwnSentence(SettingName stat) override { return std::ranges::count(settingsForLoc, stat) > 0; }

  // Its Data, with its type; null until the profile has loaded.
  DataAbilityBase* Record();
  // The stats of the grade that the player owns.
  virtual Morvik::Settings* Settings();
  // What it does, with the stats in the gaps of the text.
  std::string Description() { return Filled(GetString({"description"})); }
  // The same for one side. An item that serves both has a text for each.
  std::string DescriptionFor(int64_t team);
  // Never empty.
  ReferenceAbilityGrades* Grades();
  // A level outside the list gives the nearest grade.
  ReferenceAbilityGrade* GetGrade(int64_t grade);

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  std::string Filled(const std::string& textKey);
  void TagKeys(RecordKeys& keys);
  // Adds the default grades if there are none, and gives every grade its id, timer and card price.
  void GenerateGrades();

  Link<DataAbilityBase> record_;
};

// All abilities and items.
class ReferenceAbilities : public ReferenceCollectionOf<ReferenceAbility, ReferenceType::Abilities> {
 public:
  // The first one with that id; false, and null, when there is none.
  bool TryGetReferenceAbility(std::string_view id, ReferenceAbility*& definition);
  // The first item that spawners of this kind hand out, or null.
  ReferenceAbility* GetItemReference(SpawnType spawnType);

  ReferenceCollectionContainerBase* AddContainerScript(engine::SceneObject* object) override;
};

}  // namespace Morvik
