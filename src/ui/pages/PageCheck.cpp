/*
 * Logs a warning when a page that was asked for, or the very first page, has nothing to show it.
 * The routines wait two frames and then compare the UI's current page with the windows, page
 * enablers and resource folders they find. They only report and change nothing.
 */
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
  // Without a UI service no page counts as current, so both routines end without a warning.
  return ui && ui->CurrentPage() == page;
}

template <class Holder>
bool AnyShows(Page page) {
  return std::ranges::any_of(engine::Client::Current().scenes.All<Holder>(true),
                             [&](Holder* holder) { return PageCheck::Shows(holder->pages, page); });
}

}  // namespace

bool PageCheck::NeedsWindow(Page page) {
  // For consent there is a check of its own.
  constexpr Page others[] = {Page::None,  Page::Main,    Page::Battle, Page::GameMode,
                             Page::Plant, Page::Harvest, Page::Sun,    Page::PrivacyPolicy};
  return std::ranges::count(others, page) == 0;
}

bool PageCheck::Shows(const std::vector<Page>& pages, Page page) {
  // An empty list counts as Base. A list of Shop and Main shows both pages, but one of Base and
  // Shop shows only Base.
  const Page own = pages.empty() ? Page::Base : pages.front();
  const bool staysBehind = own == Page::Base || own == Page::LoadingScreen;
  return own == page || (!staysBehind && std::ranges::count(pages, page) > 0);
}

// The path is taken by value because the routine goes on after its caller has returned.
Routine PageCheck::OfRequest(Page page, std::string pathToBase) {
  if (!NeedsWindow(page) || (page == Page::Base && IsEmpty(pathToBase))) co_return;
  co_await NextFrame();
  co_await NextFrame();
  // Another page may have been set during the two frames, and then this request no longer matters.
  if (!IsOnPage(page) || AnyShows<Window>(page) || AnyShows<PageEnabler>(page)) co_return;
  engine::Log::Fault(
      engine::Text::Format(
          "The page {0} was asked for, but no window in UI/Parts has it first in its \"pages\"", page),
      engine::LogLevel::Warning);
}

Routine PageCheck::OfStart(std::string pathToLoading, std::string pathToBase) {
  co_await NextFrame();
  co_await NextFrame();
  // Warns only if no page is set, the loading path holds nothing and the base path holds
  // something; a project with neither stays silent.
  if (!IsOnPage(Page::None) || !IsEmpty(pathToLoading) || IsEmpty(pathToBase)) co_return;
  engine::Log::Fault(engine::Text::Format("{0} is empty, so nothing asks for the first page: add a file with "
                                          "the template UI/Windows/LoadingScreen",
                                          pathToLoading),
                     engine::LogLevel::Warning);
}

}  // namespace Morvik
