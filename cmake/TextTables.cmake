# The game loads the files of texts that the table Localization_Header lists. The sample's table is written here, from
# the files that there are, so that a new one needs no entry.
function(write_text_table_list data)
  file(GLOB files CONFIGURE_DEPENDS ${data}/Localization/*.csv)
  set(rows "    {\"Id\": 0, \"LocalizationTableName\": \"Localization\"}")
  set(id 0)
  foreach(file ${files})
    math(EXPR id "${id} + 1")
    cmake_path(GET file STEM LAST_ONLY name)
    string(APPEND rows ",\n    {\"Id\": ${id}, \"LocalizationTableName\": \"${name}\"}")
  endforeach()
  set(table ${data}/GameData/Localization_Header.json)
  file(CONFIGURE OUTPUT ${table} CONTENT "{\n  \"Localization_Header\": [\n${rows}\n  ]\n}\n")
  # It is written again if it has been deleted.
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${table})
endfunction()

write_text_table_list(${CMAKE_SOURCE_DIR}/demo/content/Assets/ResourceBundles/Data)
