# One library for each source folder, one test program for each test folder. Sources are found, not listed.

add_library(project_options INTERFACE)
target_include_directories(project_options INTERFACE ${CMAKE_SOURCE_DIR})
target_compile_options(project_options INTERFACE
  -Wall -Wextra -Werror -Wno-missing-field-initializers
  # std::stable_sort of this standard library uses what it deprecates.
  -Wno-deprecated-declarations
  # Single-precision steps are results that servers and stored files share; integers wrap.
  -ffp-contract=off -fwrapv)

option(WITH_BATCHES "Compile the sources of a folder in batches" ON)
# How much source text makes a batch. One batch takes some ten seconds, which is what a changed source then costs.
set(SOURCE_BATCH_BYTES 32000)
set(TEST_BATCH_BYTES 16000)

# folders_of(VARIABLE FILE...): the folders that hold the files, each once.
function(folders_of variable)
  set(folders ${ARGN})
  list(TRANSFORM folders REPLACE "/[^/]*$" "")
  list(REMOVE_DUPLICATES folders)
  set(${variable} ${folders} PARENT_SCOPE)
endfunction()

# add_batched_sources(TARGET BYTES SOURCE...)
#
# A unity build: most of a source's time goes into its headers and the templates in them, so the sources of a folder are
# compiled in batches. CMake's own batches name their sources by absolute paths, which keeps checkouts from sharing
# ccache's results.
function(add_batched_sources target limit)
  if(NOT WITH_BATCHES)
    target_sources(${target} PRIVATE ${ARGN})
    return()
  endif()
  set(batches)
  foreach(source ${ARGN})
    file(RELATIVE_PATH path ${CMAKE_SOURCE_DIR} ${source})
    cmake_path(GET path PARENT_PATH folder)
    file(SIZE ${source} size)
    math(EXPR bytes_${folder} "0${bytes_${folder}} + ${size}")
    if(NOT batch_${folder} OR bytes_${folder} GREATER limit)
      set(batch_${folder} ${path})
      set(bytes_${folder} ${size})
      list(APPEND batches ${path})
    endif()
    string(APPEND text_${batch_${folder}} "#include \"${path}\"\n")
  endforeach()
  # A batch is named after its first source.
  foreach(batch ${batches})
    string(REGEX REPLACE "\\.cpp$" ".batch.cpp" file ${CMAKE_BINARY_DIR}/batches/${batch})
    file(CONFIGURE OUTPUT ${file} CONTENT "${text_${batch}}")
    target_sources(${target} PRIVATE ${file})
  endforeach()
endfunction()

# add_source_library(NAME SOURCE...). Object libraries keep classes that register themselves, which a static library
# would drop.
function(add_source_library name)
  # A few lines of a list of types make much code, so these are compiled alone.
  set(type_lists ${ARGN})
  list(FILTER type_lists INCLUDE REGEX "Types\\.cpp$")
  set(sources ${ARGN})
  list(FILTER sources EXCLUDE REGEX "Types\\.cpp$")
  add_library(${name} OBJECT ${type_lists})
  add_batched_sources(${name} ${SOURCE_BATCH_BYTES} ${sources})
  target_link_libraries(${name} PUBLIC project_options)
endfunction()

# add_folder_library(NAME LIBRARY...): of all sources in and below the current folder.
function(add_folder_library name)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp)
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  add_source_library(${name} ${sources})
  target_link_libraries(${name} PUBLIC ${ARGN})
endfunction()

# add_folder_program(NAME FOLDER LIBRARY...): of all sources in and below the folder.
function(add_folder_program name folder)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
  add_executable(${name})
  add_batched_sources(${name} ${SOURCE_BATCH_BYTES} ${sources})
  target_link_libraries(${name} PRIVATE project_options ${ARGN})
endfunction()
