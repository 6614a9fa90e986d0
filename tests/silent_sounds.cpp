#include <sndfile.h>

// Linked with the tests of every floor but the engine: there sounds are as long as ever, but silent. To
// decode them would take a fifth of all tests' time.
extern "C" sf_count_t sf_readf_short(SNDFILE*, short*, sf_count_t frames) { return frames; }
