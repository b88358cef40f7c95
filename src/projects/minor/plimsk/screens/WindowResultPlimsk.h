#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"
#include "economy/prices/ReferencePriceAds.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {
class DataLevels;
class DataLong;
class DataResource;
}  // namespace Morvik

namespace Morvik::UI::PLIMSK {

// The time and the moves of the finished level, and the way to the next one. From the sixth level on an
// advert comes with every so many of these clicks.
class WindowResultPlimsk : public Window {
 public:
  Ref<engine::TextGraphic> title1;
  Ref<engine::TextGraphic> textTop;
  Ref<engine::TextGraphic> valueTime;
  Ref<engine::TextGraphic> valueMoves;
  Ref<engine::Button> buttonNext;
  Ref<engine::Button> buttonDouble;
  Ref<ReferencePriceAds> priceNext = New<ReferencePriceAds>();
  std::string dataResourceResultCloseCountId = "resources.resultCloseCount";
  std::string dataLongAdsOnEndBattleId = "longs.counter.adsOnEndSession";
  ReferenceGetter dataCheat;  // when it is on, there are no adverts

  void Init() override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  void OnNextClick();
  void ShowADS();
  static DataLevels* Levels();

  Link<DataResource> dataResourceResultCloseCount_;
  Link<DataLong> dataLongAdsOnEndBattle_;
};

}  // namespace Morvik::UI::PLIMSK
