# One library for each source folder, one test program for each test folder. Sources are found, not listed.

add_library(project_options INTERFACE)
target_include_directories(project_options INTERFACE ${CMAKE_SOURCE_DIR})
target_compile_options(project_options INTERFACE
  -Wall -Wextra -Werror -Wno-missing-field-initializers
  # std::stable_sort of this standard library uses what it deprecates.
  -Wno-deprecated-declarations
  # Single-precision steps are results that servers and stored files share; integers wrap.
  -ffp-contract=off -fwrapv)

# Object libraries keep classes that register themselves, which a static library would drop.
function(add_folder_library name)
  file(GLOB sources CONFIGURE_DEPENDS *.cpp)
  add_library(${name} OBJECT ${sources})
  target_link_libraries(${name} PUBLIC project_options ${ARGN})
endfunction()

function(add_folder_tests folder)
  file(GLOB sources CONFIGURE_DEPENDS ${folder}/*.cpp)
  string(REPLACE "/" "_" name "test_${folder}")
  add_executable(${name} ${sources} ForeignLibraries.cpp)
  target_link_libraries(${name} PRIVATE project_options ${ARGN} GTest::gtest GTest::gmock GTest::gtest_main)
  add_test(NAME ${folder} COMMAND ${name} --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  set_tests_properties(${folder} PROPERTIES TIMEOUT 300)
endfunction()
