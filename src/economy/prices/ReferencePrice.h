#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceName.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Type.h"

namespace Morvik {

class DataPermanentBonus;
class ReferenceRewardUniversal;

// Base of every cost and every reward. It names one of the player's records and an amount; the kinds differ
// in how they compute the amount and in what paying does.
class ReferencePrice : public ReferenceName, public virtual IPrice {
 public:
  // The record that pays or receives.
  ReferenceGetter resource{ReferenceType::Resources, ""};
  double amount = 0;
  std::string textLeft;
  std::string textRight;
  engine::Color color{1, 1, 1, 1};
  // Under which analytics counts its payments.
  std::string category;
  // A permanent bonus whose stat Discount lowers the amount.
  std::string discountId;
  int32_t level = 0;
  // How many decimals the amount keeps.
  int32_t round = 0;
  bool hidden = false;

  ReferencePrice() = default;
  ReferencePrice(ReferenceType resourceType, std::string resourceId, double amount)
      : resource(resourceType, std::move(resourceId)), amount(amount) {}

  // Names its kind in the stored form.
  virtual std::string PriceType() = 0;
  ReferenceType Type() override { return ReferenceType::Prices; }
  std::string Id() override { return ReferenceName::Id(); }
  ReferencePrice* Clone() override = 0;

  bool Hidden() override { return hidden; }
  void SetHidden(bool value) override { hidden = value; }
  int32_t Level() override { return level; }
  double Amount() override { return amount; }
  void SetAmount(double value) override { amount = value; }
  const std::string& Category() const { return category; }
  void SetCategory(const std::string& value) { category = value; }
  const std::string& DiscountId() const { return discountId; }
  void SetDiscountId(const std::string& value);
  // None without a discount.
  DataPermanentBonus* Discount();

  ReferenceType ResourceType() override { return Resource().referenceType; }
  void SetResourceType(ReferenceType value) override;
  std::string ResourceId() override { return Resource().referenceId; }
  void SetResourceId(const std::string& value) override;
  virtual ReferenceType GetResourceType(IPayer*) { return ResourceType(); }
  virtual std::string GetResourceId(IPayer*) { return ResourceId(); }
  ReferenceName* ReferenceResource() override;
  // The payer's record; a missing one is logged.
  virtual Morvik::Data* GetData(IPayer* payer);

  // How it looks. Text and pictures are those of its resource, unless it has a picture of its own.
  std::string TextLeft() override { return textLeft; }
  void SetTextLeft(const std::string& text) override { textLeft = text; }
  std::string TextRight() override { return textRight; }
  virtual void SetTextRight(const std::string& text) { textRight = text; }
  engine::Color Color() override { return color; }
  void SetColor(const engine::Color& value) override { color = value; }
  std::string Icon() override;
  void SetIcon(const std::string& path) override { icon = path; }
  std::string GetIcon(const std::vector<std::string>& additionals = {}) override;
  engine::Sprite* GetSprite(const std::vector<std::string>& additionals = {}) override;
  std::string GetString(const std::vector<std::string>& additionals = {}) override;
  std::string GetAmountString(IPayer* payer) override;

  // Discounted and rounded; the same for every count.
  double GetAmount(IPayer* payer, int64_t count) override;
  double GetDelta(IPayer* payer) override;
  int64_t GetMaximumCount(IPayer*) override { return 0; }
  bool Check(IPayer*, int64_t) override { return true; }
  bool Pay(IPayer* payer, const engine::Event<bool>& callback, int64_t count) override;
  // Calls back before the record changes.
  void Do(IPayer* payer, const engine::Event<bool>& callback, int64_t count) override;
  std::vector<Ref<IPrice>> RewardResult(IPayer* payer, const engine::Event<bool>& callback,
                                        int64_t count) override;
  // A plain reward with the amount that it has now, to be paid in its place.
  ReferenceRewardUniversal* Settled(IPayer* payer, int64_t count);
  // Reports a payment in one of the currencies.
  virtual void Analitycs(IPayer* payer);
  // Takes back what it has granted, where a kind can.
  virtual void Return(IPayer*) {}

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
  // The price or reward that it names in place of a record, or none.
  ReferencePrice* NamedPrice();
  // How much of its resource the player has.
  double Balance();

 private:
  ReferenceGetter& Resource();
  void CheckContent(engine::Faults& faults);

  Link<DataPermanentBonus> discount_;
};

}  // namespace Morvik
