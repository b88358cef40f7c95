#pragma once

#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/ReferencePriceGeometryProgression.h"
#include "economy/prices/ReferencePriceTableUniversal.h"
#include "media/sound/SoundGetter.h"
#include "projects/traffic/data/cars/PageUnlock.h"
#include "projects/traffic/data/cars/ReferenceColorTraffic.h"
#include "projects/traffic/data/cars/ReferenceUnitSettingTraffic.h"

namespace Morvik {

// A car of the taxi game. Its template is the model.
class ReferenceUnitTraffic : public ReferenceSelectableObject {
 public:
  int64_t rare = -1;  // 0 usual, 1 epic, 2 legendary
  PageUnlock page = PageUnlock::Buy;
  int64_t countAds = 4;  // adverts that unlock it on its page
  Ref<ReferencePriceResource> price = New<ReferencePriceResource>();
  int64_t level = 0;  // about when a player's runs have unlocked it
  Ref<ReferenceColorsTraffic> colors = New<ReferenceColorsTraffic>();
  Ref<ReferenceUnitSettingsTraffic> settings = New<ReferenceUnitSettingsTraffic>();
  // Old stored records list whole grades with several stats each. Reading one makes `settings` of them.
  Ref<ReferenceUnitGradesTraffic> grades = New<ReferenceUnitGradesTraffic>();
  Ref<SoundGetter> engine = New<SoundGetter>();
  // Its two sets of texture coordinates are those of the first colour and of all others, for stored records.
  Ref<::engine::Mesh> mesh;
  std::string uiPrefab;  // its picture in the loot boxes

  int64_t Rare() const { return rare; }
  PageUnlock Page() const { return page; }
  int64_t AdsCount() const { return countAds; }
  IPrice* Price() const { return price; }
  int64_t Level() const { return level; }
  ReferenceColorsTraffic* Colors() const { return colors; }
  ReferenceUnitSettingsTraffic* Settings() const { return settings; }
  SoundGetter* Engine() const { return engine; }
  const std::string& UIPrefab() const { return uiPrefab; }
  void SetUIPrefab(const std::string& path) { uiPrefab = path; }
  // By how much one run brings it nearer.
  double Delta() const { return rare == 0 ? 0.13 : 0.05; }

  static void Describe(::engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void PaintColors();
  void SplitGrades();
  void SetRanges();
};

class ReferenceUnitsTraffic : public ReferenceCollectionOf<ReferenceUnitTraffic, ReferenceType::Units> {
 public:
  Ref<ReferencePriceGeometryProgression> price = New<ReferencePriceGeometryProgression>();
  std::vector<Ref<ReferencePriceTableUniversal>> prices;  // one a rarity
  Ref<ReferencePriceAds> priceColor = New<ReferencePriceAds>();
  Ref<ReferencePriceAds> priceAds = New<ReferencePriceAds>();  // for one step towards a car, or a grade

  IPrice* Price() const { return price; }
  IPrice* PriceColor() const { return priceColor; }
  IPrice* PriceAds() const { return priceAds; }
  // The last one for a higher rarity; none without prices.
  IPrice* GetPrice(int64_t rare) const;

  static void Describe(::engine::Type& type);
};

}  // namespace Morvik
