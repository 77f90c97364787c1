// Libraries stay loaded until the end, so that a leak report names their functions, and knows which leaks are a
// driver's.
extern "C" int dlclose(void*) { return 0; }
