#include "engine/render/Pictures.h"

#include <bitset>
#include <condition_variable>
#include <cstring>
#include <deque>
#include <mutex>
#include <set>

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/render/Gl.h"

namespace engine {

namespace {

constexpr int largestSmall = 272;  // pictures up to this size share textures: icons, badges, sprites
constexpr int sheetSize = 2048;
constexpr int cell = 16;   // room on a sheet is given out in squares of this size
constexpr int margin = 8;  // the picture's edge goes on around it, also in the smaller copies
constexpr int cells = sheetSize / cell;

// One texture with many small pictures.
class Sheet {
  public:
    TexturePtr texture = std::make_shared<Texture>(Image(sheetSize, sheetSize), Filter::Scaled);

    // Where the picture went, or none if there is no room.
    std::optional<Box> Place(const Image& image) {
        int width = (image.width + 2 * margin + cell - 1) / cell,
            height = (image.height + 2 * margin + cell - 1) / cell;
        for (int y = 0; y + height <= cells; ++y)
            for (int x = 0; x + width <= cells; ++x) {
                int taken = FirstTaken(x, y, width, height);
                if (taken >= 0) {
                    x = taken;
                    continue;
                }
                Mark(x, y, width, height, true);
                texture->Write(x * cell, y * cell, WithMargin(image));
                return Box{{x, y}, {x + width, y + height}};
            }
        return {};
    }

    void Free(Box place) { Mark(int(place.min.x), int(place.min.y), int(place.Size().x), int(place.Size().y), false); }

  private:
    // The column of a taken cell in the way, or -1.
    int FirstTaken(int left, int bottom, int width, int height) const {
        for (int x = left + width - 1; x >= left; --x)
            for (int y = bottom; y < bottom + height; ++y)
                if (_taken[size_t(y * cells + x)]) return x;
        return -1;
    }

    void Mark(int left, int bottom, int width, int height, bool isTaken) {
        for (int y = bottom; y < bottom + height; ++y)
            for (int x = left; x < left + width; ++x) _taken[size_t(y * cells + x)] = isTaken;
    }

    static Image WithMargin(const Image& image) {
        Image wide(image.width + 2 * margin, image.height + 2 * margin);
        for (int y = 0; y < wide.height; ++y)
            for (int x = 0; x < wide.width; ++x)
                std::memcpy(
                    wide.At(x, y),
                    image.At(std::clamp(x - margin, 0, image.width - 1), std::clamp(y - margin, 0, image.height - 1)),
                    4);
        return wide;
    }

    std::bitset<size_t(cells) * cells> _taken;
};

struct Arrival {
    std::string address;
    std::weak_ptr<Sprite> sprite;
    std::optional<Image> small;  // goes to a sheet
    TexturePtr texture;
    int pixels = 0;
    bool isStandIn = false;
};

// What workers hand over. Never destroyed: a worker may still be busy when the program ends.
struct Arrivals {
    std::mutex mutex;
    std::condition_variable changed;
    std::deque<Arrival> list;
    int pending = 0;  // asked for and not yet handed on by Update
};
Arrivals& arrivals = *new Arrivals;

std::vector<std::unique_ptr<Sheet>>& sheets = *new std::vector<std::unique_ptr<Sheet>>;
std::map<std::string, std::weak_ptr<Sprite>, std::less<>>& loaded =
    *new std::map<std::string, std::weak_ptr<Sprite>, std::less<>>;

std::optional<Image> Decode(const std::string& address) {
    const char* fault = "missing";
    for (const char* ending : {".png", ".jpg"})
        if (auto file = ReadAsset(address + ending)) {
            if (auto image = Image::Decode(*file)) return image;
            fault = "damaged";
        }
    static auto& reported = *new std::set<std::string>;
    std::lock_guard lock(arrivals.mutex);
    if (reported.insert(address).second)
        LogWarning("The picture ", address, " is ", fault, "; a plain one is shown instead");
    return {};
}

// What stands for pictures that are not there.
Image StandIn() {
    if (auto file = ReadAsset("pictures/missing.png"))
        if (auto image = Image::Decode(*file)) return *image;
    constexpr uint8_t grey = 196;
    Image tile(64, 64);
    for (size_t i = 0; i < tile.pixels.size(); ++i) tile.pixels[i] = i % 4 == 3 ? 255 : grey;
    return tile;
}

}  // namespace

Sprite::Sprite(TexturePtr source) : texture(std::move(source)), size(texture ? texture->Size() : Vec2(0)) {}

Sprite::~Sprite() {
    if (_shelf == Box()) return;
    for (auto& sheet : sheets)
        if (sheet->texture == texture) sheet->Free(_shelf);
}

// Holds on to the pictures asked for last, so that a screen entered again shows them at once.
SpritePtr Pictures::Keep(std::shared_ptr<Sprite> sprite) {
    constexpr float mostPixels = 16e6f;  // 64 MB
    static auto& recent = *new std::vector<SpritePtr>;
    if (!recent.empty() && recent.back() == sprite) return sprite;
    std::erase(recent, sprite);
    recent.push_back(sprite);
    float pixels = 0;
    for (size_t i = recent.size(); i-- > 0;) {
        pixels += recent[i]->size.x * recent[i]->size.y;
        if (pixels <= mostPixels) continue;
        recent.erase(recent.begin(), recent.begin() + long(i) + 1);
        break;
    }
    return sprite;
}

SpritePtr Pictures::Load(std::string_view address) {
    if (auto found = loaded.find(address); found != loaded.end())
        if (auto sprite = found->second.lock()) return Keep(std::move(sprite));
    auto sprite = std::make_shared<Sprite>();
    std::string name(address);
    loaded[name] = sprite;
    {
        std::lock_guard lock(arrivals.mutex);
        ++arrivals.pending;
    }
    // The worker holds no reference to the sprite: its end must come on the main thread.
    Workers::Run([name = std::move(name), weak = std::weak_ptr(sprite)]() mutable {
        Arrival arrival{.address = name, .sprite = std::move(weak), .small = {}, .texture = nullptr};
        auto decoded = Decode(name);
        arrival.isStandIn = !decoded;
        Image image = decoded ? std::move(*decoded) : StandIn();
        arrival.pixels = image.width * image.height;
        if (std::max(image.width, image.height) <= largestSmall) {
            arrival.small = std::move(image);
        } else {
            arrival.texture = std::make_shared<Texture>(std::move(image), Filter::Scaled);
            arrival.texture->_restore = [name] {
                auto again = Decode(name);
                return again ? std::move(*again) : StandIn();
            };
        }
        std::lock_guard lock(arrivals.mutex);
        arrivals.list.push_back(std::move(arrival));
        arrivals.changed.notify_one();
    });
    return Keep(std::move(sprite));
}

int Pictures::Update(int budget) {
    int count = 0;
    while (count == 0 || budget > 0) {
        Arrival arrival;
        {
            std::lock_guard lock(arrivals.mutex);
            if (arrivals.list.empty()) break;
            arrival = std::move(arrivals.list.front());
            arrivals.list.pop_front();
            --arrivals.pending;
        }
        auto sprite = arrival.sprite.lock();
        if (!sprite) continue;
        // The picture may come with a later download: who asks again gets another try.
        if (arrival.isStandIn) loaded.erase(arrival.address);
        ++count;
        budget -= arrival.pixels;
        if (arrival.small) {
            const Image& image = *arrival.small;
            std::optional<Box> place;
            for (size_t i = 0; !place; ++i) {
                if (i == sheets.size()) sheets.push_back(std::make_unique<Sheet>());
                place = sheets[i]->Place(image);
                sprite->texture = sheets[i]->texture;
            }
            sprite->_shelf = *place;
            sprite->size = {image.width, image.height};
            Vec2 corner = place->min * float(cell) + float(margin);
            sprite->uv = {corner / float(sheetSize), (corner + sprite->size) / float(sheetSize)};
        } else {
            sprite->texture = arrival.texture;
            sprite->size = arrival.texture->Size();
            if (gl::HasContext()) sprite->texture->Handle();  // to the graphics card now, within the budget
        }
    }
    return count;
}

void Pictures::Finish() {
    while (IsLoading()) {
        {
            std::unique_lock lock(arrivals.mutex);
            arrivals.changed.wait(lock, [] { return !arrivals.list.empty(); });
        }
        Update(INT32_MAX);
    }
}

bool Pictures::IsLoading() {
    std::lock_guard lock(arrivals.mutex);
    return arrivals.pending > 0;
}

}  // namespace engine
