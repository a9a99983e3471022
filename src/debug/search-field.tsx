import "./search-field.css";

interface SearchFieldProps {
  placeholder: string;
  onSearch: (wanted: string) => void;
}

/** For lists that are longer than a screen. */
export const SearchField = ({ placeholder, onSearch }: SearchFieldProps) => (
  <input
    type="search"
    className="debug-search"
    placeholder={placeholder}
    autoCapitalize="none"
    onInput={(event) => onSearch(event.currentTarget.value.trim())}
  />
);
