// Sends a recording through an LV2 effect: plug PLUGIN in.wav out.wav [symbol=value ...]
// Guitar amplifiers and reverbs want options, a worker and ports for messages, which simpler hosts don't have.
#include <lilv/lilv.h>
#include <lv2/atom/atom.h>
#include <lv2/buf-size/buf-size.h>
#include <lv2/options/options.h>
#include <lv2/parameters/parameters.h>
#include <lv2/urid/urid.h>
#include <lv2/worker/worker.h>
#include <sndfile.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace {

constexpr int blockFrames = 512;
constexpr std::size_t messageBytes = 8192;

// Numbers for the names that host and plugin share.
std::map<std::string, LV2_URID> numbers;
LV2_URID Number(void*, const char* name) { return numbers.try_emplace(name, numbers.size() + 1).first->second; }
const char* Name(void*, LV2_URID number) {
    for (auto& [name, own] : numbers)
        if (own == number) return name.c_str();
    return nullptr;
}

// What a plugin would do on another thread happens at once; its answers come after the block.
struct Worker {
    LilvInstance* instance = nullptr;
    const LV2_Worker_Interface* plugin = nullptr;
    std::vector<std::string> answers;

    static LV2_Worker_Status Answer(void* self, uint32_t size, const void* data) {
        static_cast<Worker*>(self)->answers.emplace_back(static_cast<const char*>(data), size);
        return LV2_WORKER_SUCCESS;
    }
    static LV2_Worker_Status Schedule(void* self, uint32_t size, const void* data) {
        auto& worker = *static_cast<Worker*>(self);
        if (!worker.plugin) return LV2_WORKER_SUCCESS;
        return worker.plugin->work(lilv_instance_get_handle(worker.instance), Answer, self, size, data);
    }
    void Deliver() {
        for (const std::string& answer : std::exchange(answers, {}))
            plugin->work_response(lilv_instance_get_handle(instance), uint32_t(answer.size()), answer.data());
        if (plugin && plugin->end_run) plugin->end_run(lilv_instance_get_handle(instance));
    }
};

struct Message {
    alignas(8) std::array<char, messageBytes> bytes{};

    void Clear(LV2_URID sequence) {
        auto& atom = *reinterpret_cast<LV2_Atom_Sequence*>(bytes.data());
        atom = {{sizeof(LV2_Atom_Sequence_Body), sequence}, {0, 0}};
    }
};

void Run(int count, char** arguments) {
    if (count < 4) throw std::runtime_error("plug PLUGIN in.wav out.wav [symbol=value ...]");
    SF_INFO form{};
    SNDFILE* in = sf_open(arguments[2], SFM_READ, &form);
    if (!in) throw std::runtime_error(std::string(arguments[2]) + " can't be read");
    LilvWorld* world = lilv_world_new();
    lilv_world_load_all(world);
    const LilvPlugin* plugin =
        lilv_plugins_get_by_uri(lilv_world_get_all_plugins(world), lilv_new_uri(world, arguments[1]));
    if (!plugin) throw std::runtime_error(std::string(arguments[1]) + " isn't installed");

    Worker worker;
    LV2_URID_Map map{nullptr, Number};
    LV2_URID_Unmap unmap{nullptr, Name};
    LV2_Worker_Schedule schedule{&worker, Worker::Schedule};
    const int32_t block = blockFrames;
    const float rate = float(form.samplerate);
    const auto option = [](const char* name, const char* type, const void* value) {
        return LV2_Options_Option{LV2_OPTIONS_INSTANCE, 0, Number(nullptr, name), 4, Number(nullptr, type), value};
    };
    const std::array options{option(LV2_BUF_SIZE__minBlockLength, LV2_ATOM__Int, &block),
                             option(LV2_BUF_SIZE__maxBlockLength, LV2_ATOM__Int, &block),
                             option(LV2_BUF_SIZE__nominalBlockLength, LV2_ATOM__Int, &block),
                             option(LV2_PARAMETERS__sampleRate, LV2_ATOM__Float, &rate), LV2_Options_Option{}};
    std::array features{LV2_Feature{LV2_URID__map, &map},
                        LV2_Feature{LV2_URID__unmap, &unmap},
                        LV2_Feature{LV2_WORKER__schedule, &schedule},
                        LV2_Feature{LV2_OPTIONS__options, const_cast<LV2_Options_Option*>(options.data())},
                        LV2_Feature{LV2_BUF_SIZE__boundedBlockLength, nullptr},
                        LV2_Feature{LV2_BUF_SIZE__fixedBlockLength, nullptr}};
    std::vector<const LV2_Feature*> given;
    for (const LV2_Feature& feature : features) given.push_back(&feature);
    given.push_back(nullptr);
    LilvInstance* instance = lilv_plugin_instantiate(plugin, rate, given.data());
    if (!instance) throw std::runtime_error(std::string(arguments[1]) + " doesn't start");
    worker.instance = instance;
    worker.plugin =
        static_cast<const LV2_Worker_Interface*>(lilv_instance_get_extension_data(instance, LV2_WORKER__interface));

    const uint32_t ports = lilv_plugin_get_num_ports(plugin);
    std::vector<float> values(ports);
    std::vector<std::array<float, blockFrames>> sound(ports);
    std::vector<Message> messages(ports);
    std::vector<uint32_t> inputs, outputs;
    std::vector<std::string> settings(arguments + 4, arguments + count);
    lilv_plugin_get_port_ranges_float(plugin, nullptr, nullptr, values.data());
    LilvNode *audio = lilv_new_uri(world, LILV_URI_AUDIO_PORT), *input = lilv_new_uri(world, LILV_URI_INPUT_PORT),
             *control = lilv_new_uri(world, LILV_URI_CONTROL_PORT);
    for (uint32_t i = 0; i < ports; ++i) {
        const LilvPort* port = lilv_plugin_get_port_by_index(plugin, i);
        if (lilv_port_is_a(plugin, port, audio)) {
            (lilv_port_is_a(plugin, port, input) ? inputs : outputs).push_back(i);
            lilv_instance_connect_port(instance, i, sound[i].data());
        } else if (lilv_port_is_a(plugin, port, control)) {
            const std::string symbol = lilv_node_as_string(lilv_port_get_symbol(plugin, port)) + std::string("=");
            std::erase_if(settings, [&](const std::string& setting) {
                if (!setting.starts_with(symbol)) return false;
                values[i] = std::strtof(setting.c_str() + symbol.size(), nullptr);
                return true;
            });
            lilv_instance_connect_port(instance, i, &values[i]);
        } else {
            lilv_instance_connect_port(instance, i, messages[i].bytes.data());
        }
    }
    if (!settings.empty()) throw std::runtime_error(std::string(arguments[1]) + " has no control for " + settings[0]);

    const int channels = outputs.size() > 1 ? 2 : 1;
    SF_INFO written{};
    written.samplerate = form.samplerate;
    written.channels = channels;
    written.format = SF_FORMAT_WAV | SF_FORMAT_FLOAT;
    SNDFILE* out = sf_open(arguments[3], SFM_WRITE, &written);
    if (!out) throw std::runtime_error(std::string(arguments[3]) + " can't be written");

    const LV2_URID sequence = Number(nullptr, LV2_ATOM__Sequence);
    std::vector<float> frames(std::size_t(blockFrames * form.channels)), result(std::size_t(blockFrames * channels));
    lilv_instance_activate(instance);
    sf_count_t late = 0, left = form.frames;
    for (bool isFirst = true; left > 0; isFirst = false) {
        const sf_count_t got = sf_readf_float(in, frames.data(), blockFrames);
        std::fill(frames.begin() + got * form.channels, frames.end(), 0.0f);
        for (std::size_t c = 0; c < inputs.size(); ++c)
            for (std::size_t n = 0; n < blockFrames; ++n)
                sound[inputs[c]][n] = frames[n * std::size_t(form.channels) + c % std::size_t(form.channels)];
        for (Message& message : messages) message.Clear(sequence);
        lilv_instance_run(instance, blockFrames);
        worker.Deliver();

        // What the plugin delays is cut off again, so that everything stays in time.
        if (isFirst && lilv_plugin_has_latency(plugin))
            late = sf_count_t(values[lilv_plugin_get_latency_port_index(plugin)]);
        for (std::size_t n = 0; n < blockFrames; ++n)
            for (std::size_t c = 0; c < std::size_t(channels); ++c)
                result[n * std::size_t(channels) + c] = sound[outputs[c]][n];
        const sf_count_t from = std::min<sf_count_t>(late, blockFrames);
        left -= sf_writef_float(out, result.data() + from * channels, std::min<sf_count_t>(blockFrames - from, left));
        late -= from;
    }
    sf_close(out);
}

}  // namespace

int main(int count, char** arguments) try { Run(count, arguments); } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
