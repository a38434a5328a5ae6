// Particles without a memory: where each one is follows from the emitter's clock and its own number.
#include "platform/screen/draw/particles.hpp"

#include <cmath>
#include <map>
#include <pugixml.hpp>
#include <sstream>

#include "platform/data/log.hpp"
#include "platform/data/paths.hpp"
#include "platform/time/chance.hpp"

namespace {
// Works out what an emitter shows at this moment, keeping nothing between frames but the effects
// already read. ParticlesOf fetches the effect, takes the range of particle numbers that clock,
// rate and life give, and derives each one's path, turn, size and opacity from its age and its
// number. Read fills an Effect from its XML file, and Covers drops particles that lie outside the
// emitter's shape, if it has one.
struct Effect {
  // Times are in seconds and angles in radians, so a spread of 6.28 is the full circle. A rate of
  // 0 shows nothing, which is also what remains when the file can't be read.
  double rate = 0, life = 1, speed = 0, spread = 6.28, gravity = 0, w = 0, h = 0;
  double size_first = 1, size_last = 1, alp_first = 1, alp_last = 0;
  int count = 0;  // 0: without end
  bool glows = false;
  std::string res;
};

// "2 0.5" runs from 2 to 0.5, a single "2" stays at 2, and a missing attribute leaves both
// defaults.
void ReadPair(const pugi::xml_attribute& attribute, double& first, double& last) {
  if (!attribute) return;
  std::istringstream words(attribute.as_string());
  words >> first;
  if (!(words >> last)) last = first;
}

Effect Read(const std::string& res) {
  Effect effect;
  std::string file = FindFile(res, ".fx");
  pugi::xml_document document;
  if (file.empty() || !document.load_file(file.c_str())) {
    Log("no particle effect " + res);
    return effect;
  }
  auto fx = document.child("fx");
  effect.rate = fx.attribute("rate").as_double();
  // Ages are divided by the life, so it must not be 0.
  effect.life = std::max(0.01, fx.attribute("life").as_double(1));
  effect.speed = fx.attribute("speed").as_double();
  effect.spread = fx.attribute("spread").as_double(6.28);
  effect.gravity = fx.attribute("gravity").as_double();
  effect.w = fx.attribute("w").as_double();
  effect.h = fx.attribute("h").as_double();
  effect.count = fx.attribute("count").as_int();
  effect.glows = fx.attribute("blend").as_int() != 0;
  effect.res = fx.attribute("res").as_string("assets/interface/common/ui_sheet/fx_spark");
  ReadPair(fx.attribute("size"), effect.size_first, effect.size_last);
  ReadPair(fx.attribute("alp"), effect.alp_first, effect.alp_last);
  return effect;
}

// Whether the object, or anything below it, is drawn at that point of the screen.
bool Covers(Object& shape, Point screen) {
  for (Object* child : shape.children)
    if (Covers(*child, screen)) return true;
  Point at = ScreenTransform(shape).Inverse()(screen);
  // An object of kind obj counts only through its children.
  return shape.kind != Kind::obj && OwnArea(shape).Contains(at) && IsSolidAt(shape, at);
}
}  // namespace

std::vector<Particle> ParticlesOf(Object& emitter) {
  static std::map<std::string, Effect> effects;
  std::vector<Particle> particles;
  const std::string& res = emitter.properties.res;
  if (res.empty()) return particles;
  auto known = effects.find(res);
  // A failed reading is stored too, so it is logged once and not on every frame. The reference
  // stays good because a map doesn't move its entries.
  const Effect& effect = known != effects.end() ? known->second : effects[res] = Read(res);
  if (effect.rate <= 0) return particles;
  Object* shape = emitter.shape.empty() ? nullptr : FindQuietly(emitter.shape);
  Transform to_screen = shape ? ScreenTransform(emitter) : Transform();
  double now = EmitterSeconds(emitter);
  // Particle i is born at i / rate. With rate 10, life 2 and the clock at 5.05, the numbers run
  // from 31, now 1.95 seconds old, to 50, just born.
  auto newest = static_cast<int64_t>(now * effect.rate),
       oldest = std::max<int64_t>(0, static_cast<int64_t>((now - effect.life) * effect.rate) + 1);
  // With a count of 5 the numbers end at 4; once the oldest has passed that, the loop has nothing
  // left to do.
  if (effect.count > 0) newest = std::min<int64_t>(newest, effect.count - 1);
  for (int64_t i = oldest; i <= newest; ++i) {
    double age = now - static_cast<double>(i) / effect.rate, share = age / effect.life;
    if (share < 0 || share > 1) continue;
    auto number = static_cast<uint64_t>(i);
    // Minus a quarter turn points upwards, as y grows downwards, and the spread lies to both sides
    // of it. Each trait asks Chance its own question; sharing one would tie two traits together.
    double way = (Chance(number, 0) - 0.5) * effect.spread - 1.5708, speed = effect.speed * (0.5 + Chance(number, 1));
    Point at{(Chance(number, 2) - 0.5) * effect.w + std::cos(way) * speed * age,
             (Chance(number, 3) - 0.5) * effect.h + std::sin(way) * speed * age + effect.gravity * age * age / 2};
    // Only this one point is tested, not the particle's full size.
    if (shape && !Covers(*shape, to_screen(at))) continue;
    double size = effect.size_first + (effect.size_last - effect.size_first) * share;
    // Full after a sixth of the life: at a share of 0.1 it is 0.6, and with opacity going from 1
    // to 0 that makes 0.54.
    double fade_in = std::min(1.0, share * 6);
    double alp = (effect.alp_first + (effect.alp_last - effect.alp_first) * share) * fade_in;
    particles.push_back(
        {FindPicture(effect.res), {at.x, at.y, Chance(number, 4) * 6.28, size, size, alp}, effect.glows});
  }
  return particles;
}
