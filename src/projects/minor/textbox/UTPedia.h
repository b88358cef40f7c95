#pragma once

#include "core/services/StaticBehaviour.h"
#include "projects/minor/textbox/IPedia.h"

namespace Morvik {

// Base of the services that serve pages.
class UTPedia : public StaticBehaviour, public virtual IPedia {
 public:
  Morvik::StaticType StaticType() override;
};

// Takes its pages from the texts of the game. A page "cows" has the markup "pedia_cows" and the title
// "pedia_cows_title"; its picture is the one of that name among UI/Icons/Elements, if there is one.
class TextPedia : public UTPedia {
 public:
  bool GetPediaItem(const std::string& id, RUDevuz::UTTextBoxPage*& page) override;
};

}  // namespace Morvik
