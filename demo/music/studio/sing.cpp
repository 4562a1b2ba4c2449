// Sings: sing VOICE sounds-with-times pitch-of-each-frame out.wav THROAT
// The voice itself only decides where it is voiced.
#include <HTS_engine.h>

#include <cstdio>
#include <cstdlib>
#include <fstream>

int main(int argc, char** argv) {
    if (argc != 6) return std::fprintf(stderr, "sing VOICE in.lab in.pitch out.wav THROAT\n"), 1;
    HTS_Engine engine;
    HTS_Engine_initialize(&engine);
    if (!HTS_Engine_load(&engine, &argv[1], 1)) return std::fprintf(stderr, "%s is no voice\n", argv[1]), 1;
    HTS_Engine_set_phoneme_alignment_flag(&engine, TRUE);
    HTS_Engine_set_msd_threshold(&engine, 1, 0.25);
    HTS_Engine_set_beta(&engine, 0.4);
    HTS_Engine_set_alpha(&engine, std::atof(argv[5]));
    if (!HTS_Engine_generate_state_sequence_from_fn(&engine, argv[2]) ||
        !HTS_Engine_generate_parameter_sequence(&engine))
        return std::fprintf(stderr, "%s can't be sung\n", argv[2]), 1;

    std::ifstream pitch(argv[3]);
    HTS_PStream& frequencies = engine.pss.pstream[1];
    double value = 5.3;
    for (std::size_t frame = 0, voiced = 0; frame < engine.pss.total_frame; ++frame) {
        pitch >> value;
        if (frequencies.msd_flag[frame]) frequencies.par[voiced++][0] = value;
    }
    if (!HTS_Engine_generate_sample_sequence(&engine)) return std::fprintf(stderr, "no voice came out\n"), 1;
    std::FILE* out = std::fopen(argv[4], "wb");
    if (!out) return std::fprintf(stderr, "%s can't be written\n", argv[4]), 1;
    HTS_Engine_save_riff(&engine, out);
    std::fclose(out);
}
