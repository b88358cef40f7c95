#include "ui/pages/PageCheck.h"

#include <algorithm>

#include "core/services/OptionalServices.h"
#include "engine/content/Resources.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "ui/pages/IUI.h"
#include "ui/pages/PageEnabler.h"
#include "ui/windows/Window.h"

namespace Morvik {

namespace {

bool IsEmpty(const std::string& part) {
  return engine::Client::Current().Of<engine::Resources>().List(part).empty();
}

bool IsOnPage(Page page) {
  IUI* ui = OptionalServices::UI();
  return ui && ui->CurrentPage() == page;
}

template <class Holder>
bool AnyLists(Page page) {
  return std::ranges::any_of(engine::Client::Current().scenes.All<Holder>(true),
                             [&](Holder* holder) { return std::ranges::count(holder->pages, page) > 0; });
}

}  // namespace

Routine PageCheck::OfRequest(Page page, std::string pathToBase) {
  // A battle may well show nothing but the world.
  if (page == Page::None || page == Page::Battle || (page == Page::Base && IsEmpty(pathToBase))) co_return;
  co_await NextFrame();
  co_await NextFrame();
  if (!IsOnPage(page) || AnyLists<Window>(page) || AnyLists<PageEnabler>(page)) co_return;
  engine::Log::Fault(
      engine::Text::Format("The page {0} was asked for, but no window in UI/Parts has it in its \"pages\"",
                           page),
      engine::LogLevel::Warning);
}

Routine PageCheck::OfStart(std::string pathToLoading, std::string pathToBase) {
  co_await NextFrame();
  co_await NextFrame();
  if (!IsOnPage(Page::None) || !IsEmpty(pathToLoading) || IsEmpty(pathToBase)) co_return;
  engine::Log::Fault(engine::Text::Format("{0} is empty, so nothing asks for the first page: add a file with "
                                          "the template UI/Windows/LoadingScreen",
                                          pathToLoading),
                     engine::LogLevel::Warning);
}

}  // namespace Morvik
