#pragma once

#include "combat/weapons/DataWeapon.h"
#include "data/containers/ReferencesContainerBase.h"
#include "data/features/DataFeatureLong.h"
#include "data/levels/DataLevels.h"
#include "data/profile/ProfileBase.h"
#include "data/remote/ITutorialProgress.h"
#include "economy/prices/IPrice.h"

// The classes of the small game in tests/content/records/.

namespace Morvik {

// A price in one of the player's records. Its amount grows by `q` with the record named by `dependence`.
class TestPrice : public engine::Object, public virtual IPrice {
 public:
  ReferenceGetter resource;
  double amount = 0;
  double q = 1;
  ReferenceGetter dependence;

  double GetAmount(IPayer* payer, int64_t count) override;
  bool Check(IPayer* payer, int64_t count) override { return resource.Data()->CheckPay(this, payer, count); }
  void Do(IPayer* payer, const engine::Event<bool>&, int64_t count) override {
    resource.Data()->Pay(this, payer, count);
  }
  bool Pay(IPayer* payer, const engine::Event<bool>& callback, int64_t count) override;

  // No record asks for any of these.
  bool Hidden() override { return false; }
  void SetHidden(bool) override {}
  int32_t Level() override { return 0; }
  double Amount() override { return amount; }
  void SetAmount(double) override {}
  std::string Id() override { return ""; }
  std::string TextRight() override { return ""; }
  std::string TextLeft() override { return ""; }
  void SetTextLeft(const std::string&) override {}
  std::string Icon() override { return ""; }
  void SetIcon(const std::string&) override {}
  std::string ResourceId() override { return resource.referenceId; }
  void SetResourceId(const std::string&) override {}
  ReferenceType ResourceType() override { return resource.referenceType; }
  void SetResourceType(ReferenceType) override {}
  engine::Color Color() override { return {}; }
  void SetColor(const engine::Color&) override {}
  ReferenceName* ReferenceResource() override { return nullptr; }
  std::string GetString(const std::vector<std::string>&) override { return ""; }
  std::string GetIcon(const std::vector<std::string>&) override { return ""; }
  engine::Sprite* GetSprite(const std::vector<std::string>&) override { return nullptr; }
  std::vector<Ref<IPrice>> RewardResult(IPayer*, const engine::Event<bool>&, int64_t) override { return {}; }
  std::string GetAmountString(IPayer*) override { return ""; }
  double GetDelta(IPayer*) override { return 0; }
  int64_t GetMaximumCount(IPayer*) override { return 0; }
  IPrice* Clone() override { return nullptr; }

  static void Describe(engine::Type& type);
};

class TestTutorial : public Data, public virtual ITutorialProgress {
 public:
  bool isCompleted = false;

  bool IsCompleted() override { return isCompleted; }
};

class TestTutorials : public DataCollectionOf<TestTutorial, ReferenceType::Tutorials> {};
class TestTutorialReferences : public ReferenceCollectionOf<ReferenceBase, ReferenceType::Tutorials> {};

class TestContainer : public ReferencesContainerBase {
 public:
  Ref<TestTutorialReferences> tutorials;
  Ref<ReferenceLevels> levels;
  Ref<ReferenceWeapons> weapons;
  Ref<ReferenceFeaturesLong> features;

  static void Describe(engine::Type& type);
};

class TestProfile : public ProfileBase {
 public:
  Ref<TestTutorials> tutorials = Own<TestTutorials>("tutorials");
  Ref<DataLevels> levels = Own<DataLevels>("levels");
  Ref<DataWeapons> weapons = Own<DataWeapons>("weapons");
  Ref<DataFeaturesLong> features = Own<DataFeaturesLong>("features");

  // As the profiles of games do.
  void Deserealize(Dictionary* dictionary) override;
};

}  // namespace Morvik
