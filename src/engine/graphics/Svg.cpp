#include "engine/graphics/Svg.h"

#include <SDL2/SDL_image.h>

#include <cmath>
#include <stdexcept>

#include "engine/content/Palette.h"
#include "engine/graphics/Surfaces.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"

namespace engine {

namespace {

constexpr size_t maxSvgBytes = 1 << 20;

// The library would pass over these without a word, and draw something else than was meant.
constexpr std::string_view undrawable[] = {"text", "use", "image", "clipPath", "mask", "pattern", "filter"};

// Checks that all elements are closed, of which the library says nothing either. Gives the outermost tag.
std::string_view RootTag(std::string_view text) {
  std::string_view root;
  std::vector<std::string_view> open;
  int32_t stops = 0;  // of the present gradient
  for (size_t at = text.find('<'); at != text.npos; at = text.find('<', at)) {
    const bool isComment = text.substr(at).starts_with("<!--");
    const size_t end = text.find(isComment ? "-->" : ">", at);
    if (end == text.npos) throw std::runtime_error("The picture is broken: its end is missing");
    const std::string_view tag = text.substr(at + 1, end - at - 1);
    at = end;
    if (tag.starts_with('!') || tag.starts_with('?')) continue;
    const std::string_view name = tag.substr(0, tag.find_first_of(" \t\r\n/", 1));
    if (root.empty() && name != "svg") break;
    if (root.empty()) root = tag;
    if (std::ranges::find(undrawable, name) != std::end(undrawable)) {
      throw std::runtime_error(Text::Format("<{0}> can't be drawn", name));
    }
    stops += name == "stop";
    // Behind a single colour the library would read on, beyond its memory.
    if ((name == "/linearGradient" || name == "/radialGradient") && std::exchange(stops, 0) == 1)
      throw std::runtime_error("A gradient needs two colours");
    if (name.starts_with('/')) {
      if (open.empty() || open.back() != name.substr(1)) {
        throw std::runtime_error(Text::Format("The picture is broken: <{0}> is out of place", name));
      }
      open.pop_back();
    } else if (!tag.ends_with('/')) {
      open.push_back(name);
    }
  }
  if (root.empty()) throw std::runtime_error("It is no SVG picture");
  if (!open.empty()) throw std::runtime_error("The picture is broken: its end is missing");
  return root;
}

// 0 when the tag doesn't have it as a plain number.
float SideOf(std::string_view tag, const std::string& attribute) {
  for (size_t at = 0; (at = tag.find(attribute + "=", at + 1)) != tag.npos;) {
    if (tag[at - 1] == '-') continue;  // stroke-width
    const std::string_view rest = tag.substr(std::min(tag.size(), at + attribute.size() + 2));
    return Text::ParseFloat(Text::Trim(rest.substr(0, rest.find_first_of("\"'")), "px")).value_or(0);
  }
  return 0;
}

}  // namespace

Svg* Svg::Read(const std::string& file) {
  auto* svg = New<Svg>();
  svg->text_ = ReadBytes(file);
  if (svg->text_.size() > maxSvgBytes) throw std::runtime_error("It is larger than 1 MB");
  const std::string_view root = RootTag(svg->text_);
  svg->width_ = SideOf(root, "width");
  svg->height_ = SideOf(root, "height");
  if (svg->width_ < 1 || svg->height_ < 1)
    throw std::runtime_error("<svg> needs a width and a height in pixels");
  if (std::max(svg->width_, svg->height_) > Texture::maxScaledSide) {
    throw std::runtime_error(
        Text::Format("The picture has {0} x {1} pixels; more than {2} a side can't be read", svg->width_,
                     svg->height_, Texture::maxScaledSide));
  }
  return svg;
}

std::string Svg::Painted(std::string_view paint) const {
  constexpr std::string_view opening = "var(--";
  std::string result;
  bool isPainted = paint.empty();
  size_t done = 0;
  for (size_t at, end;
       (at = text_.find(opening, done)) != text_.npos && (end = text_.find(')', at)) != text_.npos;
       done = end + 1) {
    const auto parts = Text::Split(text_.substr(at + opening.size(), end - at - opening.size()), ',');
    std::optional<Color> color;
    if (!paint.empty()) color = Palette::Find(Text::Format("{0}-{1}", paint, parts[0]));
    isPainted = isPainted || color;
    if (!color) color = Palette::Find(parts[0]);
    if (!color && parts.size() < 2) {
      throw std::runtime_error(Text::Format("The palette has no colour \"{0}\"", parts[0]));
    }
    auto byte = [](float channel) { return std::lround(channel * 255); };
    result += text_.substr(done, at - done);
    result += color ? Text::Format("#{0:x2}{1:x2}{2:x2}", byte(color->r), byte(color->g), byte(color->b))
                    : Text::Trim(parts[1]);
  }
  if (!isPainted) throw std::runtime_error(Text::Format("The palette has no paint \"{0}\" for it", paint));
  return result + text_.substr(done);
}

Texture* Svg::Picture(std::string_view paint) const {
  const auto side = [](float length) { return static_cast<int32_t>(std::ceil(length)); };
  // Most pictures of a project are never seen in a session, and drawing them all would take most of its
  // start.
  return Texture::CreateDeferred(
      side(width_), side(height_),
      [text = Painted(paint), width = width_, height = height_, side](float scale) {
        // With both sides given, the library makes nothing larger, whatever it reads in the text.
        return detail::DecodeSurface(text, [&](SDL_RWops* source) {
          return IMG_LoadSizedSVG_RW(source, side(width * scale), side(height * scale));
        });
      });
}

ENGINE_ASSET(Svg, ".svg")

}  // namespace engine
