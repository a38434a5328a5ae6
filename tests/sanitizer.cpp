// How the sanitizers watch the tests, however these are started. What was freed is remembered for a shorter while than
// usual, and of where it was taken only the caller: that makes the tests a third faster. What libraries that are loaded
// late keep for each thread is found without the list of it: g++ 12 sometimes writes nonsense there, and its search for
// leaks then crashes.
#ifdef __SANITIZE_ADDRESS__
extern "C" const char* __asan_default_options() {
  return "quarantine_size_mb=16:malloc_context_size=2:intercept_tls_get_addr=0:"
         "detect_stack_use_after_return=0";  // but in one test
}
// What the graphics driver leaves behind is none of ours, nor what the C library does as it looks for a language.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libgallium\nleak:libEGL_mesa\nleak:argz_add_sep\n";
}
#endif
