// Walks the scene from back to front and notes what is to be drawn where.
#include "platform/screen/draw/display_list.hpp"

#include <algorithm>
#include <cmath>

#include "platform/data/settings.hpp"
#include "platform/pointer/pointer.hpp"
#include "platform/run/engine.hpp"
#include "platform/scene/object.hpp"
#include "platform/screen/draw/living.hpp"
#include "platform/screen/draw/particles.hpp"
#include "platform/screen/image.hpp"
#include "platform/screen/text.hpp"
#include "platform/time/clip_file.hpp"

namespace {
// Flattens the scene tree into a list of shapes, whose corners lie one after another in a vector
// of their own. FillDisplayList empties the list and sends a Walker down from the root; each
// object multiplies its place, tint and clip into a copy of what its parent handed down, draws
// itself, then its children. The drawing methods append corners first and then call Add, which
// keeps the shape or takes its corners back. LeaveOutWhatIsHidden shortens a list that is already
// filled, while PicturesIn walks into a list of its own just to learn which pictures occur.
Rect Common(const Rect& a, const Rect& b) {
  double x = std::max(a.x, b.x), y = std::max(a.y, b.y);
  return {x, y, std::max(0.0, std::min(a.x + a.w, b.x + b.w) - x), std::max(0.0, std::min(a.y + a.h, b.y + b.h) - y)};
}

// Common answers a width or height of 0 for rectangles that are apart or merely touch, and both
// count as empty here.
bool Empty(const Rect& r) { return r.w <= 0 || r.h <= 0; }

constexpr double FILM_AHEAD = 1.5;  // seconds
constexpr double BLENDMODE_LIGHT = 3;
// The blendmode for light starts as a glow like the others; only LightIfWanted, for sprites, turns
// it into more.
Blend BlendOf(const Properties& p) { return p.blendmode != 0 ? Blend::glows : Blend::covers; }

// One that fades in may do so a moment later, and no frame has to wait for it.
bool FilmIsStillBeingRead(Object& film) {
  // Holds only at the clip's very start. After that a picture not yet placed is listed all the
  // same.
  constexpr double FIRST_MOMENT = 0.15;  // seconds
  return film.properties.playing && ClipSeconds(film) < FIRST_MOMENT &&
         std::ranges::any_of(ShownPictures(film), [](auto& shown) { return !shown.picture->placed; });
}

// What an object hands down to everything below it.
struct Light {
  Transform place;
  Tint tint;
  Rect clip;
};

class Walker {
 public:
  explicit Walker(DisplayList& list) : list_(list) {}

  void Draw(Object& object, const Light& above) {
    Refresh(object);
    const Properties& p = object.properties;
    // Returning here leaves out everything below the object too.
    if (!p.visible || p.alp <= 0) return;
    Light light = above;
    // The parent's place stands on the left: a point goes through the object's own transform
    // first.
    light.place = above.place * LocalTransform(object);
    light.tint.r *= static_cast<float>(p.color_r);
    light.tint.g *= static_cast<float>(p.color_g);
    light.tint.b *= static_cast<float>(p.color_b);
    // An alp above 1 counts as 1, so an object can't undo its parent's fading: 0.5 below 0.8 gives
    // 0.4, before the track's share.
    light.tint.a *= static_cast<float>(std::min(1.0, p.alp) * TrackOpacity(object));
    if (light.tint.a <= 0) return;
    if (p.croprect_init)
      light.clip = Common(light.clip, Around(light.place, {p.croprect_x, p.croprect_y, p.croprect_w, p.croprect_h}));
    if (Empty(light.clip)) return;
    // The opacity moves from the tint to fade_, and the parts are drawn in full and faded
    // together. Singly, two overlapping parts at 0.5 would leave 0.25 of the background, together
    // they leave 0.5. Inside such a group fade_ is already below 1, so a further one just
    // multiplies its opacity into the tint.
    bool as_one = (p.bake || object.kind == Kind::vid) && fade_ == 1;
    if (as_one) fade_ = std::exchange(light.tint.a, 1.f);
    DrawItself(object, light);
    for (Object* child : object.children) Draw(*child, light);
    if (as_one) fade_ = 1;
  }

 private:
  void DrawItself(Object& object, const Light& light) {
    const Properties& p = object.properties;
    switch (object.kind) {
      case Kind::spr:
        return DrawSprite(object, light);
      case Kind::anim:
      case Kind::vid:
        return DrawClip(object, light);
      case Kind::txt:
      case Kind::ted:
        return DrawText(object, light);
      case Kind::grd:
        return DrawGrid(object, light);
      case Kind::pfx:
        for (auto& particle : ParticlesOf(object)) {
          Tint tint = light.tint;
          tint.a *= static_cast<float>(particle.pose.alp);
          Put(particle.picture, light.place * PlacedBy(particle.pose), tint, p, light.clip, particle.glows);
        }
        break;
      default:
        break;
    }
  }

  // In the performance mode what lives stands as it was painted, and there are no motes.
  void DrawSprite(Object& object, const Light& light) {
    const Properties& p = object.properties;
    Picture* picture = PictureOf(object);
    if (!picture) return;
    // Made for the picture alone: the children get the place without this offset.
    Transform place = light.place * Shift(p.drawoff_x, p.drawoff_y);
    if (object.life.motion == Life::motes) {
      if (lively_) DrawMotes(object, light);
    } else if (object.life.motion != Life::still && lively_) {
      for (auto& net : NetsOf(object.life, picture->size, OwnSeconds(object)))
        LightIfWanted(Spread(picture, net, place, p, light), p);
    } else {
      LightIfWanted(Put(picture, place, light.tint, p, light.clip), p);
    }
  }

  // A light brightens what lies behind it, and a little of it hangs in the air, so that it shows in the dark too.
  void LightIfWanted(Shape* shape, const Properties& p) {
    constexpr float IN_THE_AIR = 0.14f;
    if (!shape || p.blendmode != BLENDMODE_LIGHT) return;
    // A copy that shares the corners of the first shape and keeps its glow, at 0.14 of the
    // opacity: 0.5 becomes 0.07.
    Shape air = *shape;
    air.tint.a *= IN_THE_AIR;
    // Must precede push_back, which may move the shapes and leave the pointer dangling.
    shape->blend = Blend::lights;
    list_.shapes.push_back(air);
  }

  void DrawMotes(Object& object, const Light& light) {
    for (auto& mote : MotesOf(object.life, object.picture->size, OwnArea(object), OwnSeconds(object))) {
      Tint tint = light.tint;
      tint.a *= static_cast<float>(mote.alp);
      Put(object.picture, light.place * PlacedBy(mote), tint, object.properties, light.clip);
    }
  }

  Shape* Spread(Picture* picture, const Net& net, const Transform& place, const Properties& p, const Light& light) {
    size_t first = list_.corners.size();
    for (auto& knot : net.knots) AddCorner(place(knot.at), knot.on_picture, knot.light, knot.alp);
    return Add({picture, light.tint, BlendOf(p), light.clip, {}, first, net.knots.size(), net.columns});
  }

  void DrawClip(Object& object, const Light& light) {
    const Properties& p = object.properties;
    Transform place = light.place * Shift(p.drawoff_x, p.drawoff_y);
    Rect clip = light.clip;
    if (object.kind == Kind::vid) {
      Size size = MediaSize(object);
      // A film is cut to its own frame, centred on its place, so that pictures moving within it
      // don't stick out.
      clip = Common(clip, Around(place, {-size.w / 2, -size.h / 2, size.w, size.h}));
      // Noted before the return below, so that a film held back for want of pictures still asks
      // for them.
      for (Picture* picture : PicturesWithin(object, FILM_AHEAD)) list_.soon_in_film.push_back(picture);
      // Both factors are needed, since Draw may have moved the film's opacity into fade_.
      if (light.tint.a * fade_ < 1 && FilmIsStillBeingRead(object)) return;
    }
    for (auto& [picture, pose, fade] : ShownPictures(object)) {
      Tint tint = light.tint;
      tint.a *= static_cast<float>(pose.alp);
      // Outside a group the picture's fade goes into fade_, inside one into the tint, as fade_
      // then belongs to the group. With a group at 0.5 and a picture at 0.5, a quarter shows.
      bool as_one = fade_ == 1;
      (as_one ? fade_ : tint.a) *= static_cast<float>(fade);
      // The pointer is good only until the next shape is added, so the mark is set at once.
      if (Shape* shape = Put(picture, place * PlacedBy(pose), tint, p, clip)) shape->of_film = object.kind == Kind::vid;
      if (as_one) fade_ = 1;
    }
  }

  void DrawText(Object& object, const Light& light) {
    const Properties& p = object.properties;
    const TextLayout& text = LayOutText(p, object.kind == Kind::ted);
    double left = p.drawoff_x + text.left;
    // The outlines of all pieces come first, or one would cover the letters of the piece before
    // it.
    if (p.outline > 0)
      for (auto& piece : text.pieces) Write(piece, left, p, light, p.outline);
    for (auto& piece : text.pieces) Write(piece, left, p, light, 0);
    if (object.kind == Kind::ted && FocusedTextField() == object.name) DrawCaret(left + text.size.w, object, light);
  }

  void Write(const TextPiece& piece, double left, const Properties& p, const Light& light, double outline) {
    // Measured without the outline even when that is drawn, so that both pictures get the same
    // middle.
    Size size = TextPicture(piece.text, p.res, p.fontsize, 0)->size;
    Tint tint = light.tint;
    if (outline > 0) tint = {0, 0, 0, tint.a * float(p.outline_alp)};
    else tint.r *= piece.colour.r, tint.g *= piece.colour.g, tint.b *= piece.colour.b;
    Transform place = light.place * Shift(left + piece.x + size.w / 2, p.drawoff_y + piece.y + size.h / 2);
    Shape* written = Put(TextPicture(piece.text, p.res, p.fontsize, outline), place, tint, p, light.clip);
    // Holds only for text that is neither enlarged nor reduced; there is no shape if nothing of it
    // can be seen.
    if (written) written->crisp = place.a == 1 && place.d == 1;
  }

  void DrawCaret(double x, Object& field, const Light& light) {
    double blink = OwnSeconds(field);
    // Shown in the first half of each second: at 2.3 it is there, at 2.7 it isn't.
    if (blink - std::floor(blink) < 0.5)
      Put(TextPicture("|", field.properties.res, field.properties.fontsize, 0),
          light.place * Shift(x, field.properties.drawoff_y), light.tint, field.properties, light.clip);
  }

  void DrawGrid(Object& object, const Light& light) {
    const Properties& p = object.properties;
    Picture* picture = PictureOf(object);
    // The two lists are read in pairs, so they must be equally long.
    if (!picture || object.grid.size() != object.spread.size()) return;
    size_t first = list_.corners.size();
    for (size_t i = 0; i < object.grid.size(); ++i) AddCorner(light.place(object.grid[i]), object.spread[i]);
    // At least 2 columns, since a cell lies between two of them and the canvas divides the corners
    // by their number.
    Add({picture,
         light.tint,
         BlendOf(p),
         light.clip,
         {},
         first,
         object.grid.size(),
         std::max(2, static_cast<int>(p.cols))});
  }

  static Transform Shift(double x, double y) { return {1, 0, 0, 1, x, y}; }

  // Answers nothing for what can't be seen.
  Shape* Put(Picture* picture, const Transform& place, const Tint& tint, const Properties& p, const Rect& clip,
             bool glows = false) {
    size_t first = list_.corners.size();
    double w = picture->size.w / 2, h = picture->size.h / 2;
    // The place is that of the picture's middle. The order, row by row from the top left, is what
    // the canvas and LeaveOutWhatIsHidden count on.
    AddCorner(place({-w, -h}), {0, 0});
    AddCorner(place({w, -h}), {1, 0});
    AddCorner(place({-w, h}), {0, 1});
    AddCorner(place({w, h}), {1, 1});
    return Add({picture, tint, glows ? Blend::glows : BlendOf(p), clip, {}, first, 4, 2});
  }

  void AddCorner(Point at, Point on_picture, double light = 1, double alp = 1) {
    list_.corners.push_back(
        {float(at.x), float(at.y), float(on_picture.x), float(on_picture.y), float(light), float(alp)});
  }

  // The shape's corners must be the last in the list, because everything from first_corner to the
  // end is measured as its own. With corners from x = -20 to 80 and a clip that starts at 0, 80
  // remain in sight. If nothing remains, the corners are removed again, so none are left without a
  // shape.
  Shape* Add(Shape shape) {
    auto from = list_.corners.begin() + static_cast<ptrdiff_t>(shape.first_corner);
    auto [left, right] = std::minmax_element(from, list_.corners.end(), [](auto& a, auto& b) { return a.x < b.x; });
    auto [top, bottom] = std::minmax_element(from, list_.corners.end(), [](auto& a, auto& b) { return a.y < b.y; });
    shape.seen = Common(shape.clip, {left->x, top->y, right->x - left->x, bottom->y - top->y});
    shape.fade = fade_;
    if (Empty(shape.seen)) {
      list_.corners.resize(shape.first_corner);
      return nullptr;
    }
    return &list_.shapes.emplace_back(shape);
  }

  DisplayList& list_;
  // At 1 no group is open. Draw and DrawClip both test for that, so whoever lowers it must set it
  // back.
  float fade_ = 1;  // of what is drawn as one
  bool lively_ = GetSettings().performance_mode == 0;
};
}  // namespace

Rect WholeField() {
  constexpr double NARROW = 1024, HEIGHT = 768;
  // A wider field sticks out evenly on both sides of the narrow one: at a width of 1366 it starts
  // at -171.
  return {(NARROW - FieldWidth()) / 2, 0, double(FieldWidth()), HEIGHT};
}

void FillDisplayList(DisplayList& list, std::string_view root) {
  list.shapes.clear();
  list.corners.clear();
  list.soon_in_film.clear();
  list.hidden.clear();
  // Without such an object the list stays empty.
  if (Object* top = FindQuietly(root)) Walker(list).Draw(*top, {{}, {}, WholeField()});
}

void LeaveOutWhatIsHidden(DisplayList& list) {
  Rect field = WholeField();
  auto hides_all = [&](const Shape& shape) {
    const Corner* corner = &list.corners[shape.first_corner];
    // The count is tested first, as corners 1 and 2 needn't exist otherwise.
    bool upright = shape.corners == 4 && corner[0].y == corner[1].y && corner[0].x == corner[2].x;
    // What is seen must equal the field exactly; a shape that falls short by a fraction hides
    // nothing here.
    return upright && shape.seen == field && shape.picture->opaque && shape.blend == Blend::covers &&
           shape.tint.a * shape.fade == 1 && std::all_of(corner, corner + 4, [](auto& one) { return one.alp == 1; });
  };
  auto front = std::find_if(list.shapes.rbegin(), list.shapes.rend(), hides_all);
  if (front == list.shapes.rend()) return;
  // The base of a reverse iterator is one further on, so this steps back to the hiding shape
  // itself, which stays. If it is number 6, numbers 0 to 5 go.
  auto end = std::prev(front.base());
  for (auto shape = list.shapes.begin(); shape != end; ++shape)
    if (!shape->of_film) list.hidden.push_back(shape->picture);
  // Read before the erasing, which moves the shapes. Corners lie in the order of the shapes, so
  // those before this one belong to what is dropped; if there are 24, a first_corner of 28 becomes
  // 4.
  size_t corners = end->first_corner;
  list.shapes.erase(list.shapes.begin(), end);
  list.corners.erase(list.corners.begin(), list.corners.begin() + static_cast<ptrdiff_t>(corners));
  for (Shape& shape : list.shapes) shape.first_corner -= corners;
}

std::vector<Picture*> PicturesIn(std::string_view object) {
  DisplayList list;
  // Starts at the children and takes only the transform of the object itself, so its pictures are
  // found even while it is invisible or faded out. Children that are invisible themselves are
  // still passed over.
  if (Object* top = FindQuietly(object))
    for (Object* child : top->children) Walker(list).Draw(*child, {LocalTransform(*top), {}, WholeField()});
  std::vector<Picture*> pictures;
  // A picture that is drawn several times is named as often.
  for (const Shape& shape : list.shapes) pictures.push_back(shape.picture);
  return pictures;
}
