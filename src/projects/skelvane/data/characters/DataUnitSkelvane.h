#pragma once

#include "core/values/Clamper.h"
#include "data/records/DataSelectableObject.h"
#include "economy/boxes/PriceBase.h"
#include "online/backend/items/IServerCharacter.h"
#include "projects/skelvane/data/abilities/DataAbilityBindingBase.h"
#include "projects/skelvane/data/characters/DataInventorySlot.h"
#include "projects/skelvane/data/characters/ReferenceUnitSkelvane.h"

namespace Morvik {

// The player's record of one character: his level, a running upgrade, his slots and his skin. The backend has
// the last word on the level and on the prices of the grades.
class DataUnitSkelvane : public DataSelectableObject, public virtual IServerCharacter {
 public:
  Ref<DataInventorySlots> Inventory = New<DataInventorySlots>();
  bool LevelUpProcess = false;  // an upgrade has been paid, and its timer runs
  int64_t Level = -1;           // the index of his grade; -1 while he isn't owned
  int64_t SpeedUpCount = 0;     // speed-ups used on the running upgrade
  Ref<DataAbilitiesBindingsBase> Abilities = New<DataAbilitiesBindingsBase>();
  int64_t BiographyCount = 0;  // chapters that are unlocked

  ReferenceUnitSkelvane* Reference() override { return As<ReferenceUnitSkelvane>(Data::Reference()); }
  bool Bought() const { return Level >= 0; }
  bool Available(IPayer*) const { return Bought(); }
  // His level.
  double AmountValue() override { return static_cast<double>(Level); }
  void SetAmountValue(double value) override;

  // Grades. For a character who isn't owned, the current and the next one are both the first.
  ReferenceUnitGradeSkelvane* GetGrade(int64_t level);
  ReferenceUnitGradeSkelvane* CurrentGrade() { return GetGrade(Level); }
  ReferenceUnitGradeSkelvane* NextGrade() { return GetGrade(Level + 1); }
  // He has reached his last grade.
  bool MaxLevel();
  // The stats of his current grade.
  Morvik::Settings* Settings();

  // The first binding of this ability, or null.
  DataAbilityBindingBase* GetAbilityBinding(std::string_view abilityID);
  DataAbilityBindingBase* GetBindingByRefId(std::string_view refId) { return GetAbilityBinding(refId); }
  // Whether his score is too low for this ability; false if it isn't his.
  bool IsSuspended(ReferenceAbility* ability);

  // Pays the price and the cards of the next grade, and starts its timer. When the player can't pay, a
  // message box tells him so. Callers make sure that no upgrade is running, and that there is a next grade.
  bool LevelUp(IPayer* payer);
  // The same, and the grade is reached without waiting.
  bool InstantUpgrade(IPayer* payer);
  // Marks an upgrade as running, without touching its timer.
  void LevelUpInProcess();
  // Ends an upgrade whose time is over; true when it did. Nothing else watches the timer.
  bool GradeUpCheck();
  // He reaches the next grade, which counts for the daily task.
  void OnGradeUp();
  // The backend's answer to LevelUp.
  void OnPayResult(bool success, Dictionary* result);
  // Seconds that one speed-up saves.
  double SpeedUpTime() { return NextGrade()->SpeedUpTime(); }
  bool DownTimeAvailable() { return SpeedUpCount < NextGrade()->speedUpCount; }
  // One more speed-up would finish the upgrade.
  bool CompleteByAds() { return NextGrade()->priceTime->Left() < SpeedUpTime(); }
  // Shortens the upgrade by one step; false when all steps are used.
  bool DownTime();
  bool CheckPay(IPrice* price, IPayer* payer, int64_t count) override;

  // His energy, from 0 to 1.
  Clamper* Rest();
  // His energy, weighted by how much it counts for him.
  float RestCoefficient() { return Rest()->current * Reference()->restKoefficient; }
  // Always 100.
  double Score() override { return 100; }
  void SetScore(double) override {}
  // Both fill the energy, whatever they are given.
  void IncrementRest(float percent);
  void SetTimeRest(double value) override;
  int64_t PaidLevel() override { return Level + (LevelUpProcess ? 1 : 0); }
  // Buys a refill with an advert (PriceBase::ADS) or with gems. The callback hears once how it went.
  void BuyRest(IPayer* payer, const engine::Event<bool>& callback, PriceBase price);
  void AfterPayRest(const engine::Event<bool>& callback, bool result);

  // From 1 to 10; -1 until one is picked. It isn't saved.
  int32_t CurrentProfession() const { return currentProfession_; }
  // Draws one of the unlocked professions.
  void PickProfession();
  // Unlocks the profession `bit` + 1.
  void UnlockProfession(int32_t bit);
  // Unlocks one more chapter, if there is one.
  void IncrementBiographyCount();

  // He wears his alternative skin. Setting it tells no listener.
  bool SkinActive() const { return skinActive_; }
  void SetSkinActive(bool value);

  // From the backend: the prices of one grade, and his level as the first int64.
  void SetGrade(Dictionary* data) override;
  void Set(const Params& parameters) override;
  void SetLevel(int64_t level);

  // Give him a record for each of his abilities and slots, where he lacks them.
  void InitAbilities();
  void InitInventory();

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  friend class DataUnitsSkelvane;

  bool IsUpgradeOver();
  void RaiseLevel();
  void ReportUpgrade(int64_t level, ReferenceUnitGradeSkelvane* grade);
  void MarkForSaving();
  void CompleteReading(bool bought);
  void ProfessionKeys(RecordKeys& keys);

  Ref<Clamper> rest_ = New<Clamper>();
  int32_t unlockedProfessions_ = 0;  // bit p stands for the profession p + 1
  int32_t currentProfession_ = -1;
  bool skinActive_ = false;
};

}  // namespace Morvik
