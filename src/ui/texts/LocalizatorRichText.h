#pragma once

#include "ui/texts/LocalizatorRichTextNoUI.h"

namespace Morvik {

// The one for windows. It also reports labels without a text component, and components with two labels.
class LocalizatorRichText : public LocalizatorRichTextNoUI {
 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
