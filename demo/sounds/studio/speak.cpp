// Speaks many lines, one for each line of the input:
//   speak VOICE < "sounds.lab out.wav throat=0.45 height=0 range=1 speed=1 rise=0"
// Rise is by how many half-tones a question ends higher.
#include <HTS_engine.h>

#include <cmath>
#include <cstdio>
#include <iostream>
#include <map>
#include <sstream>
#include <string>

int main(int argc, char** argv) {
    HTS_Engine engine;
    HTS_Engine_initialize(&engine);
    if (argc != 2 || !HTS_Engine_load(&engine, &argv[1], 1)) return std::fprintf(stderr, "speak VOICE < lines\n"), 1;
    for (std::string line; std::getline(std::cin, line);) {
        std::istringstream words(line);
        std::string sounds, wave;
        words >> sounds >> wave;
        std::map<std::string, double> as{{"throat", 0.45}, {"range", 1}, {"speed", 1}};
        for (std::string word; words >> word;) {
            const size_t equals = word.find('=');
            as[word.substr(0, equals)] = std::stod(word.substr(equals + 1));
        }
        HTS_Engine_set_alpha(&engine, as["throat"]);
        HTS_Engine_set_beta(&engine, 0.2);
        HTS_Engine_set_speed(&engine, as["speed"]);
        if (!HTS_Engine_generate_state_sequence_from_fn(&engine, sounds.c_str()) ||
            !HTS_Engine_generate_parameter_sequence(&engine))
            return std::fprintf(stderr, "%s can't be spoken\n", sounds.c_str()), 1;

        HTS_PStream& pitch = engine.pss.pstream[1];  // logarithms of frequencies, for voiced frames alone
        const size_t frames = engine.pss.total_frame;
        double mean = 0;
        size_t voiced = 0, last = 0;
        for (size_t frame = 0; frame < frames; ++frame)
            if (pitch.msd_flag[frame]) mean += pitch.par[voiced++][0], last = frame;
        mean /= double(std::max<size_t>(1, voiced));
        for (size_t frame = 0, i = 0; frame < frames; ++frame) {
            if (!pitch.msd_flag[frame]) continue;
            const double end = std::max(0., 1 - double(last - frame) / 50);  // the last quarter of a second
            const double up = as["height"] + as["rise"] * end * end;
            double& value = pitch.par[i++][0];
            value = mean + (value - mean) * as["range"] + up * std::log(2) / 12;
        }
        if (!HTS_Engine_generate_sample_sequence(&engine)) return std::fprintf(stderr, "%s: no voice\n", wave.c_str()), 1;
        std::FILE* out = std::fopen(wave.c_str(), "wb");
        if (!out) return std::fprintf(stderr, "%s can't be written\n", wave.c_str()), 1;
        HTS_Engine_save_riff(&engine, out);
        std::fclose(out);
        HTS_Engine_refresh(&engine);
    }
}
