// Bakes the pictures, for bake.sh:  artbake PROJECT OUT [PICTURE or FOLDER ...]
#include <fcntl.h>
#include <malloc.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <deque>
#include <functional>
#include <iostream>
#include <thread>

#include "drawing.hpp"

struct Task {
  std::function<void()> work;           // in a process of its own, so that a fault can't harm the others
  std::function<void(bool good)> done;  // hears how it ended
};

static void Run(std::deque<Task> tasks) {
  std::map<pid_t, Task> running;
  while (!tasks.empty() || !running.empty()) {
    if (!tasks.empty() && running.size() < std::thread::hardware_concurrency()) {
      pid_t child = fork();
      if (child == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        try {
          tasks.front().work();
          _exit(0);
        } catch (std::exception& fault) {
          std::cerr << fault.what() << std::endl;
          _exit(1);
        }
      }
      running[child] = std::move(tasks.front());
      tasks.pop_front();
    } else {
      int status = 0;
      auto ended = running.extract(wait(&status));
      if (!ended.empty()) ended.mapped().done(status == 0);
    }
  }
}

// A picture that is to be baked.
struct Dough {
  Picture picture;
  string key;             // all that it is made of
  Box* places = nullptr;  // of its cut objects, told by the processes that cut them
  size_t open = 0;        // tasks
  bool good = true;
};

static void Write(const fs::path& file, const string& text) {
  fs::create_directories(file.parent_path());
  string half = file.string() + "." + std::to_string(getpid());
  std::ofstream(half) << text;
  fs::rename(half, file);
}

class Bakery {
 public:
  Bakery(const fs::path& project, const fs::path& out, bool whole, double zoom)
      : project_(project),
        work_(out / ".work"),
        out_(whole ? out / "look" : out),
        whole_(whole),
        library_(project, zoom),
        all_(library_.Pictures()) {}

  // The pictures of that name, or in a folder of that name.
  vector<string> Named(string name) const {
    if (fs::exists(name) && !fs::equivalent(name, project_)) name = fs::relative(name, project_);
    name = "/" + name.substr(0, name.find(".svg"));
    while (name.ends_with('/')) name.pop_back();
    vector<string> found;
    std::ranges::copy_if(all_, std::back_inserter(found), [&](const string& picture) {
      return ("/" + picture).ends_with(name) || ("/" + picture).find(name + "/") != string::npos;
    });
    return found;
  }
  const vector<string>& All() const { return all_; }

  // Tells the names of those that failed.
  vector<string> Bake(const vector<string>& names) {
    auto stale = Stale(names);
    if (stale.empty()) return failed_;
    int lock = open((work_ / "busy").c_str(), O_CREAT | O_RDWR, 0666);
    if (flock(lock, LOCK_EX | LOCK_NB) != 0) {
      std::cerr << "waiting for another bake" << std::endl;
      flock(lock, LOCK_EX);
    }
    std::erase_if(stale, [&](auto& dough) { return IsFresh(dough); });
    ready_ = names.size() - stale.size() - failed_.size(), total_ = names.size();
    CastGlyphs(stale);
    std::deque<Task> tasks;
    for (auto& dough : stale) AddTasks(dough, tasks);
    Run(std::move(tasks));
    return failed_;
  }

  // Takes away what was baked of pictures that are no more.
  void Tidy() {
    bool changed = false;
    fs::create_directories(work_ / "baked");
    for (auto& entry : fs::directory_iterator(work_ / "baked")) {
      string name = entry.path().stem();
      std::ranges::replace(name, '+', '/');
      if (entry.path().extension() != ".svg" || std::ranges::binary_search(all_, name)) continue;
      RemoveCuts(name, {});
      fs::remove(out_ / name / "pos.tsv");
      fs::remove(out_ / (name + ".png"));
      fs::remove(entry);
      changed = true;
    }
    if (changed) WriteIndex();
  }

 private:
  fs::path KeyFile(string name) const {
    std::ranges::replace(name, '/', '+');
    return work_ / (whole_ ? "look" : "baked") / (name + ".svg");
  }
  bool IsFresh(const Dough& dough) const {
    return ReadText(KeyFile(dough.picture.name)) == dough.key && fs::exists(out_ / (dough.picture.name + ".png"));
  }

  void RemoveCuts(const string& name, const vector<string>& but) const {
    std::istringstream rows(ReadText(out_ / name / "pos.tsv"));
    for (string row; std::getline(rows, row);)
      if (auto id = row.substr(0, row.find('\t')); std::ranges::find(but, id) == but.end())
        fs::remove(out_ / name / (id + ".png"));
  }

  std::deque<Dough> Stale(const vector<string>& names) {
    std::deque<Dough> stale;
    for (auto& name : names) try {
        Dough dough{.picture = library_.Assemble(name), .key = {}};
        dough.key = dough.picture.Text() + "<!-- " WAY_OF_DRAWING " -->\n";
        if (!IsFresh(dough)) stale.push_back(std::move(dough));
      } catch (std::exception& fault) {
        std::cerr << fault.what() << std::endl;
        failed_.push_back(name);
      }
    return stale;
  }

  void CastGlyphs(const std::deque<Dough>& pictures) {
    std::set<string> files;
    for (auto& dough : pictures) files.insert(dough.picture.glyphs.begin(), dough.picture.glyphs.end());
    std::deque<Task> tasks;
    for (auto& file : files) {  // 1F426.gold.png
      string codes = file.substr(0, file.find('.')), material = fs::path(file).stem().extension().string().substr(1);
      string key = library_.Glyph(codes, material, 0, 0).Text() + WAY_OF_DRAWING;
      fs::path result = work_ / "glyph" / file, key_file = result.string() + ".svg";
      if (ReadText(key_file) == key) continue;
      auto cast = [=, this] {
        auto raw = FontGlyph(codes);
        auto seen = Seen(raw, 7);
        Box box{seen.x - 4, seen.y - 4, seen.w + 8, seen.h + 8};
        Save(raw, box, work_ / "raw" / (codes + ".png"));
        auto glyph = library_.Glyph(codes, material, box.w, box.h);
        Save(Draw(glyph, work_, "", glyph.Pixels()), glyph.Pixels(), result);
        Write(key_file, key);
      };
      tasks.push_back({cast, [](bool) {}});  // a picture that misses it says so
    }
    Run(std::move(tasks));
  }

  void AddTasks(Dough& dough, std::deque<Task>& tasks) {
    auto& picture = dough.picture;
    auto done = [this, &dough](bool good) {
      dough.good &= good;
      if (--dough.open == 0) Finish(dough);
    };
    auto cuts = whole_ ? vector<string>() : picture.cuts;
    dough.open = 1 + cuts.size();
    dough.places = static_cast<Box*>(
        mmap(nullptr, dough.open * sizeof(Box), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    auto draw = [=, this, &picture] {
      auto image = Draw(picture, work_, whole_ ? "" : ".cut,.sample{display:none}", picture.Pixels());
      Save(image, picture.Pixels(), Half(picture.name));
      fs::path name = picture.name;
      if (whole_ || !name.filename().string().starts_with("rm_")) return;
      auto small = Shrink(image, picture.Pixels(), 426);
      Save(small, {0, 0, small.w - 2 * MARGIN, small.h - 2 * MARGIN}, out_ / name.replace_filename("miniback.png"));
    };
    tasks.push_back({draw, done});
    for (size_t i = 0; i < cuts.size(); ++i)
      tasks.push_back({[=, this, &dough] {
                         auto& id = cuts[i];
                         dough.places[i] = CutOut(dough.picture, work_, id, out_ / dough.picture.name / (id + ".png"));
                         if (!dough.places[i].w && dough.picture.own.contains(id))
                           throw std::runtime_error(dough.picture.name + ".svg: nothing of " + id +
                                                    " to see; is it directly in <svg>?");
                       },
                       done});
  }

  // The picture itself comes last: once it is there, all of it is.
  void Finish(Dough& dough) {
    auto& picture = dough.picture;
    if (!dough.good) return failed_.push_back(picture.name);
    // Where 0,0 is: in the field of a room, in the middle of all else.
    bool room = picture.height == 768;
    double x0 = room ? picture.box[0] : -picture.width / 2, y0 = room ? picture.box[1] : -picture.height / 2;
    std::ostringstream rows;
    auto row = [&](const string& id, Box b) {
      rows << id << '\t' << (b.x + b.w / 2.0) / picture.zoom + x0 << '\t' << (b.y + b.h / 2.0) / picture.zoom + y0
           << '\t' << b.w / picture.zoom << '\t' << b.h / picture.zoom << '\n';
    };
    if (!whole_) {
      row("-", picture.Pixels());
      for (size_t i = 0; i < picture.cuts.size(); ++i)
        if (dough.places[i].w) row(picture.cuts[i], dough.places[i]);
      RemoveCuts(picture.name, picture.cuts);
      Write(out_ / picture.name / "pos.tsv", rows.str());
    }
    auto result = out_ / (picture.name + ".png");
    fs::create_directories(result.parent_path());
    fs::rename(Half(picture.name), result);
    Write(KeyFile(picture.name), dough.key);
    if (!whole_) WriteIndex();
    std::cout << ++ready_ << '/' << total_ << ' ' << picture.name << std::endl;
  }

  // All places in one file, so that the game reads them in one go.
  void WriteIndex() const {
    std::ostringstream index;
    for (auto& name : all_) {
      std::istringstream rows(ReadText(out_ / name / "pos.tsv"));
      for (string row; std::getline(rows, row);) index << name << '\t' << row << '\n';
    }
    Write(out_ / "index.tsv", index.str());
  }

  fs::path Half(const string& name) const { return KeyFile(name).replace_extension(".png"); }

  fs::path project_, work_, out_;
  bool whole_;
  Library library_;
  vector<string> all_, failed_;
  size_t ready_ = 0, total_ = 0;
};

int main(int count, char** words) try {
  if (count < 3) throw std::runtime_error("artbake PROJECT OUT [PICTURE or FOLDER ...]");
  // The heap keeps the memory of one layer for the next, and each process has one core: twice as fast.
  mallopt(M_MMAP_THRESHOLD, 1 << 30);
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  setenv("RAYON_NUM_THREADS", "1", 1);
  nice(10);
  auto option = [](const char* name) { return string(std::getenv(name) ? std::getenv(name) : ""); };
  Bakery bakery(words[1], words[2], !option("WHOLE").empty(), option("ZOOM").empty() ? 1 : std::stod(option("ZOOM")));
  vector<string> names, failed;
  auto add = [&](const vector<string>& more) {
    for (auto& name : more)
      if (std::ranges::find(names, name) == names.end()) names.push_back(name);
  };
  for (int i = 3; i < count; ++i) {
    auto found = bakery.Named(words[i]);
    if (found.empty() && !fs::is_directory(words[i])) failed.push_back(words[i]);
    add(found);
  }
  if (count == 3) {
    std::istringstream first(option("FIRST"));
    for (string name; first >> name;) add(bakery.Named(name));
    add(bakery.All());
  }
  bakery.Tidy();
  for (auto& name : bakery.Bake(names)) failed.push_back(name);
  if (failed.empty()) return 0;
  std::cerr << "not baked:";
  for (auto& name : failed) std::cerr << ' ' << name;
  std::cerr << std::endl;
  return 1;
} catch (std::exception& fault) {
  std::cerr << fault.what() << std::endl;
  return 1;
}
