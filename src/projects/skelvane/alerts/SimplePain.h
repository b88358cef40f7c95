#pragma once

#include "projects/skelvane/alerts/SimpleAlert.h"

namespace Morvik {

// The groans of a survivor who is hurt. Those of a prisoner have a sign of their own.
class SimplePain : public SimpleAlert {
 public:
  std::string prisonerIcon;  // so that nobody takes him for somebody who lies on the ground
  std::string prisonerText;

  AlertSource Source() override { return AlertSource::Pain; }
  std::string Icon() override;
  std::string Text() override;
  bool IsPrisoner();
  bool Check() override;
  void Alert(float delay, float shownFor) override;

  static void Describe(engine::Type& type);

 private:
  // Why the unit keeps quiet; none when it doesn't.
  const char* Blocker();
};

}  // namespace Morvik
