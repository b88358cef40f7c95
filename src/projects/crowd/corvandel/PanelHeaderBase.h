#pragma once

#include <vector>

#include "projects/crowd/corvandel/HeaderWithMessage.h"
#include "projects/crowd/corvandel/PageElementsOptions.h"

namespace Morvik::UI::CORVANDEL {

// A header with elements that come and go with the pages. During the main tutorial it has none.
class PanelHeaderBase : public HeaderWithMessage {
 public:
  std::vector<Ref<PageElementsOptions>> elements;
  bool showWarnings = true;  // without, only messages

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateData();

  Page newPage_ = Page::Base;
};

}  // namespace Morvik::UI::CORVANDEL
