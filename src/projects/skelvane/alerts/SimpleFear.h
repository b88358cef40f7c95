#pragma once

#include "combat/alerts/AlertSource.h"
#include "projects/skelvane/alerts/SimpleAlert.h"

namespace Morvik {

// A survivor's fear gives his place away, unless he is dying or something keeps him quiet.
class SimpleFear : public SimpleAlert {
 public:
  AlertSource Source() override { return AlertSource::Fear; }
  std::string MyText() override;
  bool Check() override;
  void Alert(float delay, float shownFor) override;
  // The hunter's wail makes him scream after so many seconds.
  void HearWail(float delay);
  // A scream at this moment is due to the wail.
  bool IsAfterWail() const;

 protected:
  void WhenStarted() override;

 private:
  // Why it stays silent, or none.
  const char* Blocker();
  bool IsCalm() const;

  float calmUntil_ = 0;
  float wailUntil_ = 0;
};

}  // namespace Morvik
